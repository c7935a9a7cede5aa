#!/usr/bin/env bash
# run.sh PROGRAM [options]: builds one of the programs beside this script and runs it.
set -euo pipefail
here=$PWD
. "$(dirname "$0")/prepare.sh"
[ -n "${1:-}" ] && [ -d "tools/$1" ] || { echo "run.sh PROGRAM [options]: one of" $(ls -d tools/*/ | xargs -n 1 basename) >&2; exit 2; }
build play "$1" >&2
program=$PWD/build/play/tools/$1
cd "$here" && exec "$program" "${@:2}"
