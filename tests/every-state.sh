#!/usr/bin/env bash
# every-state.sh FOLDER: between them the journeys enter every state. Each that passed has left a file in the folder.
# Skipped unless all of them have.
export LC_ALL=C
visited=$(realpath "$1")
cd "$(dirname "$0")" || exit 1
trap 'rm -f "$visited"/*.txt' EXIT

# The states that nothing in the game opens.
never_opened=(
    VideoGallery # home keeps its button hidden, and its pop-up always declines
)

for journey in journeys/*.txt; do
    [ -f "$visited/$(basename "$journey")" ] || exit 77
done
all=$(grep -ohP '"Name": "\K\w+' ../content/app/states.json ../content/DMStatesData.json | sort)
entered=$(sort -u "$visited"/*.txt)
wrong=0
for state in $all; do
    if [[ " ${never_opened[*]} " == *" $state "* ]]; then
        grep -qx "$state" <<< "$entered" && echo "$state is listed as never opened, but a journey enters it" && wrong=1
    else
        grep -qx "$state" <<< "$entered" || { echo "No journey enters $state"; wrong=1; }
    fi
done
[ -n "$all" ] && exit $wrong
