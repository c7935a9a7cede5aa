#!/usr/bin/env bash
# Includes point one way: a folder uses only itself and those before it in this list. The game's own folders know each other.
cd "$(dirname "$0")/.."
order=(engine core sound sequencer)
game=$(cd src && ls -d */ | tr -d / | grep -vxE "$(IFS='|'; echo "${order[*]}")")
wrong=0
for ((i = 0; i < ${#order[@]}; i++)); do
    above=$(IFS='|'; echo "${order[*]:i+1}")
    if grep -rnE "#include \"(${above:+$above|}$(echo $game | tr ' ' '|'))/" "src/${order[i]}"; then
        echo "src/${order[i]} may not use what is above it"
        wrong=1
    fi
done
exit $wrong
