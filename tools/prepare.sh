# Sourced by ./play, ./test and the scripts beside it: installs missing packages and sets up the compiler cache.
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() { # names...; fails if one can't be had
    local name missing=() as_root=
    for name; do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$name" 2>/dev/null)" = installed ] || missing+=("$name")
    done
    [ ${#missing[@]} != 0 ] || return 0
    echo "Installing: ${missing[*]}" >&2
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || { echo "Run this as root first: apt-get install ${missing[*]}" >&2; return 1; }
        as_root=sudo
    fi
    $as_root apt-get update -qq &&
        $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}
install_packages $(cat tools/packages.txt)

# Tests build with clang, which takes half the time; where it can't be had, with the game's compiler.
prepare_tests() {
    install_packages libgtest-dev libgmock-dev openssl
    export VELMORA_TEST_COMPILER=clang++-19
    install_packages clang-19 libclang-rt-19-dev clang-format-19 || VELMORA_TEST_COMPILER=g++
}

# Precompiled headers are cached only with these.
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1

build() { # preset, targets...
    local preset=$1; shift
    # Else the cache takes a header whose comments changed for the old one, and GCC then reads it twice.
    [ "$preset" = test ] && [ "${VELMORA_TEST_COMPILER:-}" != g++ ] || local -x CCACHE_DEPEND=1
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
    cmake --build "build/$preset" --target "$@" -- ${NINJA_FLAGS:-}
}
