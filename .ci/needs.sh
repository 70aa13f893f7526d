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
    { "${as_root[@]}" apt-get update -qq && "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}"; } >/dev/null ||
        { echo "Please install: ${missing[*]}" >&2; exit 1; }
}
