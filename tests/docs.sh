#!/usr/bin/env bash
# The docs lead only to what there is: their links, and the files and classes that they name in backticks.
cd "$(dirname "$0")/.."
invented='Tip|Cinder|RideSpeedRamps|PascalCase' # in the how-tos
pages=(README.md CONTRIBUTING.md docs/*.md tools/README.md)
wrong=0
tell() { echo "$1: $2"; wrong=1; }

headings() { sed -nE '/^#/ { s/^#+ //; s/[^A-Za-z0-9 _-]//g; s/ /-/g; s/.*/\L&/; p }' "$1"; }
for page in "${pages[@]}"; do
    while IFS='#' read -r file heading; do
        target=$(dirname "$page")/$file
        [ -n "$file" ] || target=$page
        [ -e "$target" ] || tell "$page" "there is no $target"
        [ -z "$heading" ] || headings "$target" | grep -qxF -- "$heading" || tell "$page" "$target has no #$heading"
    done < <(grep -oP '\]\(\K(?!http)[^)]+' "$page")
done

quoted=$(sed -s '/^ *```/,/^ *```/d' "${pages[@]}" | grep -oP '`[^`]+`' | grep -vE "$invented")
for file in $(grep -oP '`\K(src|tools|tests|bench|docs)/[\w./-]+(?=`)' <<<"$quoted"); do
    [ -e "$file" ] || tell docs "there is no $file"
done
# Of classes, their members and sources.
names=$(grep -oP '\b[A-Z][a-z]+[A-Z]\w*(?![\w…])' <<<"$quoted" | sort -u)
found=$({ grep -rohwF "$names" src tools tests bench content/*/*.json; find src tools tests | grep -owF "$names"; } | sort -u)
for name in $(comm -23 <(echo "$names") <(echo "$found")); do tell docs "nothing is named $name"; done
exit $wrong
