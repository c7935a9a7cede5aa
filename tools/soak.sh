#!/usr/bin/env bash
# soak.sh [--checked] [FIRST LAST AMOUNT]: lets the monkey play the seeds FIRST to LAST, each for AMOUNT ("40000" frames,
# or "40 kills"), and adds up what it did. Without them: a million frames, a long life, and a thousand kills.
# --checked takes the build with the sanitizers. JOBS play at a time. See docs/journeys.md.
set -euo pipefail
. "$(dirname "$0")/prepare.sh"
preset=play
if [ "${1:-}" = --checked ]; then
    shift
    preset=test
    prepare_tests
fi
[ -n "${JOURNEY:-}" ] || build $preset journey >&2
export JOURNEY=${JOURNEY:-build/$preset/tools/journey} SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
# A heap that grows in few large steps halves the time of a start.
export GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=67108864:glibc.malloc.mmap_threshold=33554432
mkdir -p build/soak
export logs=$(mktemp -d build/soak/XXXX)

play() { # seed, amount: the seed also chooses the player, and the flavour
    local players=(tests/journeys/long/soak/*.txt) name=$logs/$1
    local player=${players[$1 % ${#players[@]}]}
    { echo "include $PWD/$player"; (($1 % 2)) || echo "flavour release"; echo "soak $2"; } >"$name.txt"
    local result=passed
    "$JOURNEY" "$name.txt" --seed "$1" --pictures "$logs" >"$name.log" 2>&1 || result=FAILED
    echo "$result: $name.log, $(basename "$player" .txt), $(grep -h ^soak: "$name.log")"
    [ $result = passed ]
}
export -f play

failed=0
seeds() { seq "$1" "$2" | xargs -P "${JOBS:-$(nproc)}" -I{} bash -c 'play "$@"' - {} "$3" || failed=1; }
if [ $# = 0 ]; then
    seeds 1 28 40000
    seeds 29 29 300000
    seeds 101 128 "36 kills"
else
    seeds "$@"
fi

cat "$logs"/*.log | awk -F ': ' '
    /^(entered|did|way home from|killed in): / { sum[$1 ": " $2] += $3 }
    /^soak: / { split($2, word, " "); frames += word[1]; kills += word[5]; bought += word[7] }
    END {
        for (name in sum) print name, sum[name] | "sort"
        close("sort")
        print frames " frames, " kills " kills, " bought " purchases granted"
    }'
exit $failed
