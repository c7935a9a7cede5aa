#!/usr/bin/env bash
# Builds every benchmark, optimised, and prints them; options go through (--benchmark_filter=Frame).
set -euo pipefail
. "$(dirname "$0")/prepare.sh"
install_packages libbenchmark-dev
cmake --preset play >/dev/null
build play benchmarks
for program in build/play/bench/bench_*; do
    [ -f "$program" ] && "$program" "$@"
done
