#!/usr/bin/env bash
# lint.sh FILE...: looks for bug-prone patterns in some sources. Nothing has to be built for it.
set -euo pipefail
. "$(dirname "$0")/prepare.sh"
install_packages clang-tidy-19
# It also counts what it found in other people's headers and doesn't show.
printf '%s\n' "$@" | xargs -P 4 -n 1 clang-tidy-19 --quiet 2> >(grep -v ' warnings\? generated' >&2)
