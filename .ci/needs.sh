# Installs the system's libraries that the game calls. Sourced by ./play, ./test and .ci/run.

# need PACKAGE... : on Debian and Ubuntu through apt; elsewhere the names say what to look for.
need() {
    command -v dotnet >/dev/null || { echo "Please install the .NET 10 SDK." >&2; exit 1; }
    command -v dpkg-query >/dev/null || return 0
    local missing=() package
    for package in "$@"; do
        dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0

    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        sudo -n true 2>/dev/null || { echo "Please install: ${missing[*]}" >&2; exit 1; }
        as_root=(sudo -n)
    fi
    echo "Installing ${missing[*]} …" >&2
    { apt update && apt install -y --no-install-recommends "${missing[@]}"; } || { echo "Please install: ${missing[*]}" >&2; exit 1; }
}

# apt COMMAND... : apt-get, quietly. Waits up to ten minutes for another installation that holds the lock.
apt() {
    local try said
    for try in {1..120}; do
        said=$("${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=600 "$@" 2>&1 >/dev/null) && return 0
        [[ $said == *"Could not get lock"* ]] || break
        [ "$try" != 1 ] || echo "Another installation is running, waiting for it …" >&2
        sleep 5
    done
    echo "$said" >&2
    return 1
}
