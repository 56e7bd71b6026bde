# Functions that install the packages and build the project. ./play and ./test source this file from the project's
# folder. It needs only sh and dpkg, because nothing else may be installed yet.

# Installs the packages of tools/packages that are missing.
install_packages() {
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

    # Go on if the update fails, because one abandoned package source is enough for that. The timeout of -1 lets apt wait
    # while another program installs packages, such as Debian's automatic upgrades. /dev/null keeps apt from waiting for
    # the disc that Debian was installed from.
    line="apt-get update; apt-get satisfy -y --no-install-recommends -o DPkg::Lock::Timeout=-1 '$missing' </dev/null"
    become=sudo
    [ "$(id -u)" != 0 ] || become=
    echo "Installing the missing packages: $missing"
    $become env DEBIAN_FRONTEND=noninteractive sh -c "$line" || {
        echo >&2
        echo "The packages could not be installed. If you may not use sudo, run this as root, then start again:" >&2
        printf '\n%s\n' "$line" >&2
        exit 1
    }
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
        [ -n "$(find "$folder" ! -type l ! -writable ! -user "$(id -u)" -print -quit 2>/dev/null)" ]; then
        echo "You can't write to all files in build/; if another user made them, run: sudo chown -R \$USER build" >&2
        exit 1
    fi
    # Build everything again after an upgrade of Debian, because the old build folder names libraries that are gone. Also
    # do so if the project's folder was moved or copied, because the build folder names the files of the old place.
    release=$(. /etc/os-release && echo "$VERSION_CODENAME")
    home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || :)
    if [ ! -e "$folder/built_on_$release" ] || [ ! "$home" -ef . ]; then
        rm -rf "$folder"
        mkdir "$folder"
        touch "$folder/built_on_$release"
    fi
    strictness=CMAKE_COMPILE_WARNING_AS_ERROR:BOOL=${WARNINGS_ARE_ERRORS:-OFF}
    if [ ! -f "$folder/build.ninja" ] || ! grep -qx "$strictness" "$folder/CMakeCache.txt"; then
        cmake -S . -B "$folder" -G Ninja "-D$strictness" "$@" >"$folder.log" 2>&1 ||
            { cat "$folder.log" >&2; exit 1; }
    fi
    if [ -t 1 ]; then
        cmake --build "$folder" --target $target || exit 1
    else
        cmake --build "$folder" --target $target >"$folder.log" 2>&1 || { cat "$folder.log" >&2; exit 1; }
    fi
}
