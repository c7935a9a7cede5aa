#!/usr/bin/env bash
# journey.sh JOURNEY: a step that is wrong must fail, or no journey proves anything.
content=$(cd "$(dirname "$0")/.." && pwd)/content
program=$(realpath "$1")
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cd "$folder" || exit 1
wrong=0
fails() { # what it says, step
    printf 'device {"network": 0, "facts": {"width": 180, "height": 320}}\nwait state Home\n%s\n' "$2" > wrong.txt
    rm -f wrong-failed.png
    "$program" wrong.txt --pictures . --content "$content" 2> said
    [ $? = 1 ] && grep -qF "wrong.txt:3: $2" said && grep -qF -- "$1" said && [ -f wrong-failed.png ] ||
        { echo "$2: $(cat said)"; wrong=1; }
}
fails "the state is Home" "expect state Shop"
fails "there is no such button" "tap Nowhere"
fails "the game logged" 'phone {"event": "nonsense"}'
exit $wrong
