#!/usr/bin/env bash
# program.sh VELMORA: the program as players and scripts start it.
content=$(cd "$(dirname "$0")/.." && pwd)/content
program=$(realpath "$1")
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT
cd "$folder" || exit 1
wrong=0
fail() { echo "$*"; wrong=1; }

echo '{"network": 0, "facts": {"width": 180, "height": 320}}' > phone.json
echo '{"frame": 150, "touch": "down", "finger": 0, "x": 90, "y": 160}
{"frame": 155, "touch": "up", "finger": 0, "x": 90, "y": 160}
{"frame": 160, "key": "down", "name": "Escape"}
{"frame": 162, "key": "up", "name": "Escape"}' > input.jsonl

# Two new players with one seed and input see the same and keep the same.
for player in one other; do
    "$program" --headless --fixed-step --seed 7 --content "$content" --device phone.json --data $player/data --input input.jsonl \
        --frames 180 --screenshot $player/150.png@150 --screenshot $player/last.png --report report.json || fail "a run failed"
    grep -vE '"(p50|p95|p99|max|startMs|peakMemoryMb)"' report.json > $player/report.json
done
grep -q '"Home"' one/report.json || fail "the run shows no state"
diff -r one other || fail "two runs differ"

# Whoever mistypes gets one line that names the mistake.
expect() { # what the line says, options...
    local says=$1; shift
    "$program" --headless --frames 1 --data mistakes "$@" 2> line
    [ $? = 2 ] && [ "$(wc -l < line)" = 1 ] && grep -qF -- "$says" line || fail "velmora $*: $(cat line)"
}
mkdir empty broken
echo '{"children": [' > broken/Main.json
expect "there is no option --speed" --speed 2
expect "--seed needs a value" --seed
expect "\"soon\" makes no sense here: --date TIME" --date soon
expect "release" --flavour debug
expect "nowhere: there is no such content folder" --content nowhere
expect "empty: no content pack" --content empty
expect "Main.json: line 2" --content broken
expect "nobody.json: there is no such file" --content "$content" --device nobody.json
expect "the game can't be saved" --content "$content" --data phone.json
expect "phone.json:1: no JSON object with a frame" --content "$content" --input phone.json

# A saved game that can't be read just now is left alone.
mkdir -p unreadable/preferences
expect "can't be read" --content "$content" --data unreadable
[ "$(ls unreadable)" = preferences ] || fail "an unreadable saved game was touched: $(ls unreadable)"

# One copy to a data folder, and closing its terminal saves.
"$program" --headless --fixed-step --content "$content" --device phone.json --data shared --screenshot started.png@10 &
while [ ! -f started.png ] && kill -0 $!; do sleep 0.1; done
expect "another copy of the game" --content "$content" --data shared
kill -HUP $!
wait $! && grep -q RunningTime shared/preferences || fail "a hang-up didn't save"

echo '{"facts": {"width": 2147483647}}' > huge.json
"$program" --headless --frames 1 --data mistakes --content "$content" --device huge.json 2> line
[ $? = 1 ] && grep -q '"width"' line || fail "a huge screen: $(cat line)"
exit $wrong
