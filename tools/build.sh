# Functions for ./run, ./test, tests/drive and bench/run. `build run Brimova` installs missing packages and builds the
# target Brimova with the preset `run` of CMakePresets.json.

# The preset for tests and the driver: `quick` if QUICK is set, else `test`, with sanitizers.
tests=${QUICK:+quick}
tests=${tests:-test}

fail() {
    echo "$(basename "$0"): $*" >&2
    exit 1
}

# Copies standard input to standard output. In a terminal, also shows the latest line as progress.
show_progress() {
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
    # Also lists the names that installed packages provide: on newer systems, libcurl4t64 provides libcurl4.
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
            # Waits while the system updates itself. Ignores other errors, such as a missing DVD among the sources.
            while apt-get -q update 2>&1 | tee /dev/stderr | grep "get lock"; do sleep 2; done
            apt-get -qy --no-install-recommends -o DPkg::Lock::Timeout=600 install "$@"' sh "${missing[@]}" 2>&1 |
            show_progress
    ) && return
    grep -qE 'Could not (resolve|connect)|Temporary failure resolving|Network is unreachable' <<<"$output" &&
        fail "these packages are missing, and the network does not answer: $list"
    fail "installing packages failed: $(tail -n 1 <<<"$output")"
}

# Deletes a build folder that was moved or copied together with its sources, as it refers to the sources in the old
# place.
delete_moved_build() {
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

# The number of parallel compiler runs. It depends on the processors, and on the memory of the machine and of the
# container, as each run takes 500 MB.
parallel_jobs() {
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
    delete_moved_build "$folder"
    if [ ! "$folder/build.ninja" -nt CMakePresets.json ]; then
        output=$(cmake --preset "$(basename "$folder")" 2>&1) || {
            echo "$output" >&2
            fail "the build could not be set up, see above"
        }
        touch "$folder/build.ninja"
    fi
    # Without a terminal, ninja prints errors only.
    local quiet=()
    [ -t 2 ] || quiet=(--quiet)
    ninja -C "$folder" -j "$(parallel_jobs)" "${quiet[@]}" "$@" >&2 || fail "the build failed, see above"
}
