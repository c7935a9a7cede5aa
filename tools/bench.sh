#!/usr/bin/env bash
# Prints what the optimised game costs: its start, its frames and its memory, then every benchmark. It takes a
# quarter of an hour and wants an idle machine. The limits stand in docs/architecture.md.
# bench.sh game: only the game. It fails for a frame in which the main thread has worked more than 33 ms, or 100 behind
# the splash, with shaders that the driver has compiled before. Since other programs hold up single frames, a journey with
# such a frame is played up to three times, and the best counts.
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
    for journey in screens hub set-pieces memory ten-minutes; do measure_journey $journey --draw; done
    measure_journey late-monkey --draw-each 40 --seed 22
    return $failed
}

measure_journey() { # name, options...
    local play
    rm -f "$data"/frames-*
    for play in 1 2 3; do
        echo "$1"
        build/play/tools/journey tests/journeys/long/$1.txt "${@:2}" --flavour release --pictures "$data" |
            sed -n '/ frames, /s/^/    /p' | tee "$data/frames-$play" || { echo "    FAILED, as told above"; failed=1; }
        if judge_frames "$data"/frames-*; then return; fi
    done
    failed=1
}

judge_frames() { # one file for each play, with a line for each stretch
    awk 'match($0, /most work [0-9.]+/) {
            work = substr($0, RSTART + 10, RLENGTH - 10) + 0
            name[FNR] = substr($1, 1, length($1) - 1)
            if (!(FNR in least) || work < least[FNR]) least[FNR] = work
        }
        END {
            for (stretch in least) {
                limit = name[stretch] == "first-picture" ? 1000 : name[stretch] == "splash" ? 100 : 33
                if (least[stretch] > limit) { print "    TOO MUCH WORK in a frame of " name[stretch]; found = 1 }
            }
            exit found
        }' "$@"
}

run_benchmarks() {
    install_packages libbenchmark-dev
    cmake --preset play >/dev/null
    build play benchmarks
    for program in build/play/bench/bench_*; do
        if [ -f "$program" ]; then "$program" "$@"; fi
    done
}

if [ $# = 0 ] || [ "$1" = game ]; then measure_game; fi
if [ "${1:-}" != game ]; then run_benchmarks "$@"; fi
