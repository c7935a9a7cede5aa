#!/usr/bin/env bash
# offer_pictures.sh: paints the pictures that the stand-in phone serves for its offers, from content/samples/offers.
# PICTURE names a build of tools/picture that is already there.
set -euo pipefail
cd "$(dirname "$0")/.."
scratch=$(mktemp -d)
trap 'rm -rf "$scratch"' EXIT

paint() { # name, width, height
    echo "{\"facts\": {\"width\": $2, \"height\": $3}}" >"$scratch/device.json"
    ${PICTURE:-tools/run.sh picture} "offers/$1" --headless --fixed-step --frames 3 --content content \
        --data "$scratch" --device "$scratch/device.json" --screenshot "content/phone/web/pictures/$1.png"
}

for name in starter_poster builder_poster; do paint $name 720 1000; done
for name in starter_ticket traveller_ticket rider_ticket; do paint $name 1008 264; done
paint update_banner 664 120
