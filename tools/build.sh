# Used by ./run, ./test and tests/drive: `build run Brimova` makes the program of build/run, after installing what is
# missing. Builds are described in CMakePresets.json.

# What tests and the driver are built as: with checks of memory and undefined behaviour, or quickly.
tests=${QUICK:+quick}
tests=${tests:-test}

fail() {
    echo "$(basename "$0"): $*" >&2
    exit 1
}

# All lines on standard output; somebody who watches sees them pass by, one at a time.
passing_by() {
    if [ -t 2 ]; then
        while IFS= read -r line; do
            echo "$line"
            printf '\r\e[K%.79s' "$line" >&2
        done
        printf '\r\e[K' >&2
    else
        cat
    fi
}

install_missing() {
    local missing=() known package output
    # With the names that packages stand in for: newer systems have libcurl4t64 for libcurl4.
    known=$(dpkg-query -Wf '${db:Status-Status} ${Package}, ${Provides},\n' 2>/dev/null | grep ^installed)
    while read -r package; do
        [[ $known == *" $package"[,\ ]* ]] || missing+=("$package")
    done < <(grep -v -e '^#' -e '^$' tools/packages.txt)
    [ ${#missing[@]} -eq 0 ] && return

    local list="${missing[*]}" as_root=()
    command -v apt-get >/dev/null || fail "this system has no apt-get; please install: $list"
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "only root can install packages; as root: apt-get install $list"
        as_root=(sudo)
    fi
    echo "Installing $list" >&2
    output=$(
        set -o pipefail
        "${as_root[@]}" sh -c '
            export DEBIAN_FRONTEND=noninteractive LC_ALL=C
            # The system may be updating itself. What fails may be a source that has gone, such as a DVD.
            while apt-get -q update 2>&1 | tee /dev/stderr | grep "get lock"; do sleep 2; done
            apt-get -qy --no-install-recommends -o DPkg::Lock::Timeout=600 install "$@"' sh "${missing[@]}" 2>&1 |
            passing_by
    ) && return
    grep -qE 'Could not (resolve|connect)|Temporary failure resolving|Network is unreachable' <<<"$output" &&
        fail "these packages are missing, and the network does not answer: $list"
    fail "installing packages failed: $(tail -n 1 <<<"$output")"
}

# Moved or copied together with its sources, a build would go on with those of the old place.
forget_other_place() {
    local sources
    sources=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt" 2>/dev/null)
    [ -z "$sources" ] || [ "$sources" -ef . ] || rm -rf "$1"
}

check_owner() {
    local locked
    locked=$(find assets build ! -type l ! -writable -print -quit 2>/dev/null)
    [ -z "$locked" ] || fail "can't write to $locked, which belongs to $(stat -c %U "$locked"), as after a start with" \
        "sudo. This gives it back: sudo chown -R $(id -un) '$PWD'"
}

# Ninja counts processors, but each compiler takes 500 MB. A container may have less than its machine.
at_once() {
    {
        echo $(($(nproc) + 2))
        awk '/^MemAvailable/ {print 1 + int($2 / 500e3)}' /proc/meminfo
        awk '$1 + 0 {print 1 + int($1 / 500e6)}' /sys/fs/cgroup/memory.max 2>/dev/null
    } | sort -n | head -n 1
}

build() {
    local folder=build/$1 output
    shift
    install_missing
    check_owner
    forget_other_place "$folder"
    if [ ! "$folder/build.ninja" -nt CMakePresets.json ]; then
        output=$(cmake --preset "$(basename "$folder")" 2>&1) || {
            echo "$output" >&2
            fail "the build could not be set up, see above"
        }
        touch "$folder/build.ninja"
    fi
    # Where nobody watches, only what went wrong is worth reading.
    local quiet=()
    [ -t 2 ] || quiet=(--quiet)
    ninja -C "$folder" -j "$(at_once)" "${quiet[@]}" "$@" >&2 || fail "the build failed, see above"
}
