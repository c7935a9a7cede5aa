#!/usr/bin/env bash
# Includes point one way: a folder of src/ uses only itself and those before it in this order. The parts of a run's scene
# know each other.
cd "$(dirname "$0")/../src"
scene=$(echo run/{camera,controller,effects,hud,interludes,missions,movement,placeables,setpieces,streaming,tutorials})
order=(engine core sound sequencer ui_toolkit screens kinds animation monetisation effects characters user tutorials
       economy events partner settings news run/track run/record "$scene" run/screens run/states run hub debug app)
things='run/(placeables/data/PlaceableProxyData|setpieces/boss/BossData)\.h' # which the blocks and stages of a track name
wrong=0
check() { # folders, what they may include...
    local allowed=$*
    if grep -rnE '#include "' $1 | grep -vE "#include \"(${allowed// /|})/|^run/track/.*\"$things\""; then
        echo "src/$1 may not use what is above it"
        wrong=1
    fi
}
for ((i = 0; i < ${#order[@]} - 1; i++)); do
    check "${order[i]}" "${order[@]:0:i}"
done
check desktop engine desktop # the stand-in phone: the game finds it behind the engine's bridge, and only app/ names it
for folder in * run/*/; do
    folder=${folder%/}
    [[ " ${order[*]} desktop " == *" $folder "* ]] || { echo "src/$folder has no place in the order"; wrong=1; }
done
# The engine would run another game as well.
names='velmora|brenvik|runner|raccoon|builder|boss|hero|coin|gadget|obstacle|island|pavement|kasimo|saffron'
if grep -rniE "$names" engine; then
    echo "src/engine may not know the game's names"
    wrong=1
fi
exit $wrong
