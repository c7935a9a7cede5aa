# Sourced by ./play and ./test: installs missing packages and sets up the compiler cache.
cd "$(dirname "${BASH_SOURCE[0]}")/.."

missing=$(while read -r name; do
    [ "$(dpkg-query -W -f='${db:Status-Status}' "$name" 2>/dev/null)" = installed ] || echo "$name"
done < tools/packages.txt)
if [ -n "$missing" ]; then
    echo "Installing:" $missing
    as_root=$([ "$(id -u)" = 0 ] || echo sudo)
    $as_root apt-get update -qq
    DEBIAN_FRONTEND=noninteractive $as_root apt-get install -y -qq --no-install-recommends $missing >/dev/null
fi

# Precompiled headers are cached only with these, and shared between worktrees.
export CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1

build() { # preset, targets...
    local preset=$1; shift
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
    cmake --build "build/$preset" --target "$@" -- ${NINJA_FLAGS:-}
}
