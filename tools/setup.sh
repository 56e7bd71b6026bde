# Functions that install the packages and build the project. ./play and ./test source this file from the project's
# folder. It uses only programs that every Debian has, because nothing else may be installed yet.

# Installs the packages of tools/packages that are missing.
install_packages() {
    # Let only one start at a time install packages, because apt finds no packages while another start updates apt's
    # lists. The lock ends when `build` opens its own.
    exec 9<tools/packages
    flock --nonblock 9 || { echo "Waiting until another start has installed the packages."; flock 9; }
    present=" $(dpkg-query -W -f='${Package}=${db:Status-Status} ')"
    missing=
    while read -r choice; do
        case $choice in '#'*) continue ;; esac
        for package in $choice; do
            case $present in *" $package=installed "*) continue 2 ;; esac
        done
        missing="$missing, $choice"
    done <tools/packages
    [ -n "$missing" ] || return 0
    missing=${missing#, }

    # First finish what a power failure may have interrupted, without removing any package for it. Go on if the update
    # fails, because one abandoned package source is enough for that. /dev/null keeps apt from waiting for the disc that
    # Debian was installed from. The options:
    # - The timeout of -1 lets apt wait while another program installs packages, such as Debian's automatic upgrades.
    # - Without the delay, apt tries a failed download again at once. With it, apt would need half an hour to find out that
    #   there is no network, because it tries each package several times.
    options="-y --no-install-recommends -o DPkg::Lock::Timeout=-1 -o Acquire::Retries::Delay=false"
    line="dpkg --configure -a; apt-get update; apt-get install -f --no-remove $options </dev/null; \
apt-get satisfy $options '$missing' </dev/null"
    become=sudo
    [ "$(id -u)" != 0 ] || become=
    echo "Installing the missing packages: $missing"
    $become env DEBIAN_FRONTEND=noninteractive sh -c "$line" 9<&- && return
    case $? in
        1 | 127) # sudo has refused, or is missing. The "-" gives su root's PATH, without which dpkg fails.
            printf '\n%s\n\nsu - -c "%s"\n' "If you may not use sudo, run this with root's password, then start again:" "$line" ;;
        *) printf '\n%s\n' "The packages could not be installed. The lines above say why." ;;
    esac >&2
    exit 1
}

# has_build FOLDER: succeeds if the folder has a build that can be started or continued. Otherwise everything has to be
# built again:
# - after an upgrade of Debian, because the build names libraries that are gone
# - after the project's folder was moved or copied, because the build names the files of the old place
# - if the computer was restarted during a build, because after a power failure ninja takes damaged files for finished.
# The name of an empty file in the folder tells whether the last build has ended, because a power failure can damage what
# files contain. The name is `$ended` after a build, and `$begun` during a build and after one that was interrupted.
# `$begun` includes an id that is new each time the computer starts.
has_build() {
    ended=$1/built_on_$(. /etc/os-release && echo "$VERSION_CODENAME")
    read -r start </proc/sys/kernel/random/boot_id
    begun=${ended}_since_$start
    home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt" 2>/dev/null || :)
    { [ -e "$ended" ] || [ -e "$begun" ]; } && [ "$home" -ef . ]
}

# build FOLDER TARGETS [CMAKE OPTIONS]: configures the build folder if necessary, then builds whatever has changed.
# A warning of the compiler ends the build only if WARNINGS_ARE_ERRORS is ON, as in .ci/run: a new compiler has new
# warnings, and players and authors should still get their game.
build() {
    folder=$1
    target=$2
    shift 2
    # Stop if build/ has another user's files, as after `sudo ./play`, because the build couldn't replace them. The user's
    # own read-only files are fine: the build makes them from read-only sources, and can replace them.
    if ! mkdir -p "$folder" 2>/dev/null || [ ! -w build ] ||
        [ -n "$(find "$folder" "$folder.log" ! -type l ! -writable ! -user "$(id -u)" -print -quit 2>/dev/null)" ]; then
        echo "You can't write to all files in build/; if another user made them, run: sudo chown -R \$USER build" >&2
        exit 1
    fi
    # Let only one build use the folder at a time, because two would destroy each other's files. The lock is on the log.
    exec 9>>"$folder.log"
    flock --nonblock 9 || { echo "Waiting until another build has ended."; flock 9; }
    if ! has_build "$folder"; then
        rm -rf "$folder"
        mkdir "$folder"
    fi
    [ -e "$begun" ] || { touch "$ended"; mv "$ended" "$begun"; }
    strictness=CMAKE_COMPILE_WARNING_AS_ERROR:BOOL=${WARNINGS_ARE_ERRORS:-OFF}
    if [ ! -f "$folder/build.ninja" ] || ! grep -qx "$strictness" "$folder/CMakeCache.txt"; then
        report=$(cmake -S . -B "$folder" -G Ninja "-D$strictness" "$@" 2>&1) || { printf '%s\n' "$report" >&2; exit 1; }
    fi
    failed=
    if [ -t 1 ]; then
        cmake --build "$folder" --target $target || failed=yes
    else
        cmake --build "$folder" --target $target >"$folder.log" 2>&1 || { cat "$folder.log" >&2; failed=yes; }
    fi
    # Write new files to the disk before the build counts as ended, in case the power fails soon. Ignore ninja's log, which
    # changes even if there was nothing to build.
    if [ -n "$(find "$folder" -type f -newer "$begun" ! -name .ninja_log -print -quit)" ]; then
        sync --file-system "$folder"
    fi
    mv "$begun" "$ended"
    exec 9>&- # end the lock before the game starts
    [ -z "$failed" ] || exit 1
}
