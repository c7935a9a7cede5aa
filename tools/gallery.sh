#!/usr/bin/env bash
# gallery.sh [JOURNEY...]: takes the pictures of the journeys, or of those named, on a phone, on a tall one with notch
# and banner, and on a tablet. build/gallery/index.html shows them side by side.
set -euo pipefail
. "$(dirname "$0")/prepare.sh"
build play journey >&2
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
gallery=build/gallery
displays=(phone tall tablet)
# The tall phone has banners in the place of interstitials.
journeys=${*:-$(grep -l '^picture' tests/journeys/*.txt tests/journeys/long/*-pictures.txt | xargs grep -L 'state Interstitial')}

take() { # journey, display
    local folder=$gallery/$(basename "$1" .txt)/$2 display=()
    [ "$2" = phone ] || display=(--display "content/phone/devices/$2.json")
    rm -rf "$folder" && mkdir -p "$folder"
    build/play/tools/journey "$1" --pictures "$folder" "${display[@]}" > "$folder.log" 2>&1 ||
        { echo "$1 fails: $folder.log" >&2; return 1; }
}
export -f take
export gallery
result=0
for journey in $journeys; do printf "$journey %s\n" "${displays[@]}"; done |
    xargs -P "${JOBS:-$(nproc)}" -L 1 bash -c 'take "$@"' - || result=1

cd $gallery
{
    echo '<meta charset="utf-8"><style>body {background: #26234F; color: #FFF6E4; font-family: sans-serif}'
    echo 'figure {display: inline-block; margin: 12px} img {height: 480px; margin-right: 4px}</style>'
    for picture in $(ls -tr */phone/*.png | sort -s -t / -k 1,1); do
        echo "<figure><figcaption>${picture/\/phone\//: }</figcaption>"
        for display in "${displays[@]}"; do echo "<img loading=lazy src=\"${picture/\/phone\//\/$display\/}\">"; done
        echo "</figure>"
    done
} > index.html
grep 'too long' */*.log | sort -u || true
echo "$gallery/index.html"
exit $result
