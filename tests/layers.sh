#!/usr/bin/env bash
# Includes point one way: a folder of src/ uses only itself and those below it. The game's own folders know each other.
cd "$(dirname "$0")/../src"
below=(engine core sound sequencer ui_toolkit screens)
wrong=0
check() { # folder, what it may include...
    local allowed=$(IFS='|'; echo "$*")
    if grep -rnE '#include "' "$1" | grep -vE "#include \"($allowed)/"; then
        echo "src/$1 may not use what is above it"
        wrong=1
    fi
}
for ((i = 0; i < ${#below[@]}; i++)); do
    check "${below[i]}" "${below[@]:0:i}"
done
check desktop engine desktop # the stand-in phone: the game finds it behind the engine's bridge, and only app/ names it
game=$(ls | grep -vxE "$(IFS='|'; echo "${below[*]}")|app|desktop")
for folder in $game; do
    check "$folder" "${below[@]}" $game
done
exit $wrong
