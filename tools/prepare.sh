# Sourced by ./play, ./test and the scripts beside it: installs missing packages and sets up the compiler cache.
cd "$(dirname "${BASH_SOURCE[0]}")/.."
if ! mkdir -p build 2>/dev/null || [ -n "$(find build -maxdepth 2 ! -writable -print -quit)" ]; then
    echo "$(id -un) can't write to $PWD/build. Take it over with chown -R, or clone the project into a folder of yours." >&2
    exit 1
fi

install_packages() { # names..., besides those that every build needs; fails if one can't be had
    local installed missing as_root=
    installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
    missing=$(printf '%s\n' $(cat tools/packages.txt) "$@" | grep -vxF "$installed" | tr '\n' ' ' || true)
    [ -n "$missing" ] || return 0
    [ "$(id -u)" = 0 ] || as_root=sudo
    if [ -z "$as_root" ] || command -v sudo >/dev/null; then
        echo "Installing, which may take some minutes: $missing" >&2
        $as_root apt-get update -qq &&
            $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null &&
            return 0
    fi
    [ -z "$as_root" ] || echo "Packages are missing. As root, run this, then try again:
apt-get update && apt-get install --no-install-recommends $missing" >&2
    return 1
}

# Tests build with clang, which takes half the time; where Debian doesn't have it, with the game's compiler.
prepare_tests() {
    export VELMORA_TEST_COMPILER=clang++-19
    install_packages libgtest-dev libgmock-dev openssl clang-19 libclang-rt-19-dev clang-format-19 && return
    ! apt-cache show clang-19 >/dev/null 2>&1 || return 1
    VELMORA_TEST_COMPILER=g++
    install_packages libgtest-dev libgmock-dev openssl
}

# Precompiled headers are cached only with these. Objects are looked up by their sources, whose paths count from the
# checkout's folder: so every checkout on the machine finds them.
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
export CCACHE_DEPEND=1 CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1

build() { # preset, targets...
    local preset=$1; shift
    install_packages
    # What was configured elsewhere, before the checkout was moved or copied, would build the sources there; and a cache
    # keeps what older presets have set.
    local cache=build/$preset/CMakeCache.txt
    if ! grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$cache" || [ CMakePresets.json -nt "$cache" ] ||
        [ ! -f "build/$preset/build.ninja" ]; then
        cmake --fresh --preset "$preset" >/dev/null
    fi
    forget_outdated "build/$preset"
    cmake --build "build/$preset" --target "$@" -- ${NINJA_FLAGS:-}
}

# Removes what was built with headers that a package has replaced since: they keep the package's old date, so ninja
# would build nothing anew, and the compiler would refuse its precompiled headers.
forget_outdated() { # folder
    local packages=$1/packages
    touch "$packages"
    dpkg-query -W -f='${Package} ${Version}\n' '*-dev' | LC_ALL=C sort >"$packages.now"
    [ -z "$(LC_ALL=C comm -23 "$packages" "$packages.now")" ] || cmake --build "$1" --target clean >/dev/null
    mv "$packages.now" "$packages"
}
