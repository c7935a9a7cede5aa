#!/usr/bin/env bash
# run.sh [--checked] PROGRAM [options]: builds one of the programs beside this script and runs it.
# --checked takes the build of ./test, with the sanitizers: quick to build, slow to run.
set -euo pipefail
here=$PWD
. "$(dirname "$0")/prepare.sh"
preset=play
if [ "${1:-}" = --checked ]; then
    shift
    preset=test
    prepare_tests
    export ASAN_OPTIONS=detect_leaks=0
fi
[ -n "${1:-}" ] && [ -d "tools/$1" ] || { echo "run.sh PROGRAM [options]: one of" $(ls -d tools/*/ | xargs -n 1 basename) >&2; exit 2; }
build $preset "$1" >&2
program=$PWD/build/$preset/tools/$1
cd "$here" && exec "$program" "${@:2}"
