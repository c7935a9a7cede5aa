#!/usr/bin/env bash
# Formats every source as .clang-format says. With --check it only names those that differ.
set -euo pipefail
cd "$(dirname "$0")/.."
# Versions of the formatter disagree, so one counts.
command -v clang-format-19 >/dev/null || { echo "clang-format-19 is not installed" >&2; exit 77; }
options=(-i)
[ "${1:-}" != --check ] || options=(--dry-run --Werror --ferror-limit=1)

# Files that passed are remembered by their digest, so a second call takes a moment.
passed=build/formatted-$(sha1sum < .clang-format | cut -c1-8)
mkdir -p build && touch "$passed"
digests() { find src tests tools bench \( -name '*.cpp' -o -name '*.h' \) -exec sha1sum {} + | sort; }
digests | comm -23 - "$passed" | cut -c43- | xargs -r -P 4 -n 32 clang-format-19 "${options[@]}"
digests > "$passed"
