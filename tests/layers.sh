#!/usr/bin/env bash
# Includes point one way: a folder of src/ uses only itself and those before it in this order.
cd "$(dirname "$0")/../src"
order=(engine core sound sequencer ui_toolkit screens kinds animation monetisation effects characters user tutorials
       economy events partner settings news run hub debug app)
wrong=0
check() { # folder, what it may include...
    local allowed=$(IFS='|'; echo "$*")
    if grep -rnE '#include "' "$1" | grep -vE "#include \"($allowed)/"; then
        echo "src/$1 may not use what is above it"
        wrong=1
    fi
}
for ((i = 0; i < ${#order[@]} - 1; i++)); do
    check "${order[i]}" "${order[@]:0:i}"
done
check desktop engine desktop # the stand-in phone: the game finds it behind the engine's bridge, and only app/ names it
for folder in *; do
    [[ " ${order[*]} desktop " == *" $folder "* ]] || { echo "src/$folder has no place in the order"; wrong=1; }
done
# The engine would run another game as well.
names='velmora|brenvik|runner|raccoon|builder|boss|hero|coin|gadget|obstacle|island|pavement|kasimo|saffron'
if grep -rniE "$names" engine; then
    echo "src/engine may not know the game's names"
    wrong=1
fi
exit $wrong
