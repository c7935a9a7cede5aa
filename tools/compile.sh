#!/usr/bin/env bash
# compile.sh FILE...: tells the mistakes in some sources or headers, without building or linking anything else.
set -euo pipefail
. "$(dirname "$0")/prepare.sh"
prepare_tests
mkdir -p build
flags=(-std=c++20 -Isrc -Itools -Itests $(pkg-config --cflags sdl2 freetype2) -Wall -Wextra -Werror -Wno-deprecated-declarations
       -Wno-potentially-evaluated-expression -Wno-dangling-else -Wno-pragma-once-outside-header -Wno-unused-const-variable)
if [ "$VELMORA_TEST_COMPILER" != g++ ]; then
    header=build/compile.pch
    # Headers that a package has replaced keep its old date.
    if [ ! -f $header ] || [ /var/lib/dpkg/status -nt $header ] || [ -n "$(find src/engine -name '*.h' -newer $header -print -quit)" ]; then
        "$VELMORA_TEST_COMPILER" "${flags[@]}" -x c++-header src/engine/Common.h -o $header
    fi
    flags+=(-include-pch $header)
fi
case "$*" in *tests/*) flags+=(-include gtest/gtest.h -include gmock/gmock.h) ;; esac # as the tests' own build has them
printf '%s\n' "$@" | xargs -P 2 -n 1 "$VELMORA_TEST_COMPILER" "${flags[@]}" -fsyntax-only -x c++
