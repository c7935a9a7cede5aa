#!/usr/bin/env bash
# fair.sh PROGRAM: the proof refuses a block that the checker accepts, but that is too tight for a person's swipes.
set -euo pipefail
content=$(mktemp -d)
trap 'rm -rf "$content"' EXIT
cp -r "$(dirname "$0")/../content/." "$content"
cat >>"$content/worlds/common/calm.blocks" <<'BLOCK'

too-tight calm speeds=12
... 14
.##
##.
.##
... 3
BLOCK
if report=$("$1" World1 --block too-tight --content "$content"); then
    echo "it was called fair: $report"
    exit 1
fi
[ "$(grep -c '^UNFAIR .* in row [456] of too-tight@12$' <<<"$report")" = 3 ] || { echo "$report"; exit 1; }
