# Functions that install the packages and build the project. ./play and ./test source this file from the project's
# folder. It needs only sh and dpkg, because nothing else may be installed yet.

# Installs those packages of tools/packages that are missing.
install_packages() {
    wanted=$(grep -v '^#' tools/packages)
    present=$(dpkg-query -W -f=' ${Package}=${db:Status-Status} ' $wanted 2>/dev/null)
    missing=
    for package in $wanted; do
        case $present in
        *" $package=installed "*) ;;
        *) missing="$missing $package" ;;
        esac
    done
    [ -n "$missing" ] || return 0

    line="apt-get update && apt-get install -y --no-install-recommends$missing"
    if [ "$(id -u)" = 0 ]; then
        become=
    elif command -v sudo >/dev/null 2>&1; then
        become=sudo
    else
        printf 'Some packages are missing. As root, run:\n\n%s\n\nThen run this again.\n' "$line" >&2
        exit 1
    fi
    echo "Installing the missing packages:$missing"
    $become apt-get update &&
        $become env DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends $missing ||
        { echo "The packages could not be installed." >&2; exit 1; }
}

# build FOLDER TARGETS [CMAKE OPTIONS]: configures the build folder if it is new, then builds whatever has changed.
build() {
    folder=$1
    target=$2
    shift 2
    if [ ! -f "$folder/build.ninja" ]; then
        cmake -S . -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1 ||
            { cat "$folder.log" >&2; exit 1; }
    fi
    if [ -t 1 ]; then
        cmake --build "$folder" --target $target || exit 1
    else
        cmake --build "$folder" --target $target >"$folder.log" 2>&1 || { cat "$folder.log" >&2; exit 1; }
    fi
}
