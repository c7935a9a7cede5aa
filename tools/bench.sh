#!/usr/bin/env bash
# Prints what the optimised game costs: its start, its frames and its memory, then every benchmark. It takes a
# quarter of an hour and wants an idle machine. The limits stand in docs/architecture.md.
# bench.sh game: only the game. It fails for a frame in which the main thread has worked more than 33 ms, or 100 behind
# the splash, with shaders that the driver has compiled before, and for more than 245 MB of memory, or 295 with a monkey.
# Since other programs hold up single frames, a journey that fails is played up to three times, and the best counts.
# Memory comes first, within a few minutes.
# With other options, only the benchmarks, which get them (--benchmark_filter=Frame).
set -euo pipefail
. "$(dirname "$0")/prepare.sh"

measure_game() {
    build play velmora journey
    export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
    data=$(mktemp -d)
    trap 'rm -rf "$data"' EXIT
    failed=0
    for start in first second; do
        build/play/velmora --headless --frames 400 --data "$data/game" --report "$data/report" >/dev/null
        echo "$start start:" $(grep -E '"(startMs|peakMemoryMb)"' "$data/report")
    done
    measure_journey late-monkey 295 --draw-each 40 --seed 22
    measure_journey memory 245 --draw-each 8
    for journey in screens hub set-pieces ten-minutes; do measure_journey $journey 245 --draw; done
    return $failed
}

measure_journey() { # name, the most memory in MB, --draw or --draw-each, options...
    local play
    rm -f "$data"/frames-*
    for play in 1 2 3; do
        echo "$1"
        build/play/tools/journey tests/journeys/long/$1.txt "${@:3}" --flavour release --pictures "$data" |
            sed -n '/ frames, /s/^/    /p' | tee "$data/frames-$play" || { echo "    FAILED, as told above"; failed=1; }
        if judge_frames "$2" "$3" "$data"/frames-*; then return; fi
    done
    failed=1
}

# With --draw-each a picture also does the work of the frames before it, so then only memory is judged.
judge_frames() { # the most memory, --draw or --draw-each, one file for each play, with a line for each stretch
    awk -v most_memory="$1" -v drawing="$2" 'match($0, /peak memory [0-9]+/) { peak[FILENAME] = substr($0, RSTART + 12, RLENGTH - 12) + 0 }
        match($0, /most work [0-9.]+/) {
            work = substr($0, RSTART + 10, RLENGTH - 10) + 0
            name[FNR] = substr($1, 1, length($1) - 1)
            if (!(FNR in least) || work < least[FNR]) least[FNR] = work
        }
        END {
            for (stretch in least) {
                limit = name[stretch] == "first-picture" ? 1000 : name[stretch] == "splash" ? 100 : 33
                if (drawing == "--draw" && least[stretch] > limit) { print "    TOO MUCH WORK in a frame of " name[stretch]; found = 1 }
            }
            for (play in peak) if (!memory || peak[play] < memory) memory = peak[play]
            if (memory > most_memory) { print "    TOO MUCH MEMORY: " memory " MB"; found = 1 }
            exit found
        }' "${@:3}"
}

run_benchmarks() {
    install_packages libbenchmark-dev
    cmake --preset play >/dev/null
    build play benchmarks
    local found=
    for program in build/play/bench/bench_*; do
        [ -f "$program" ] && "$program" "$@" --benchmark_list_tests 2>/dev/null | grep -q . || continue
        "$program" "$@"
        found=1
    done
    [ -n "$found" ] || { echo "No benchmark matches." >&2; return 1; }
}

if [ $# = 0 ] || [ "$1" = game ]; then measure_game; fi
if [ "${1:-}" != game ]; then run_benchmarks "$@"; fi
