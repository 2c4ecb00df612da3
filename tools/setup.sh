# What ./play and ./test need from the system. To be sourced.

# The window's libraries (libgl1 brings Mesa's OpenGL) and the game's font.
game_packages=(libgl1 libxcursor1 libxi6 libxinerama1 libxrandr2 libfontconfig1 fonts-noto-cjk)

# Installs the Debian packages that are missing, or says how. Other systems bring their own.
need_packages() {
    command -v dpkg-query >/dev/null || return 0
    local present package missing=()
    present=" $(dpkg-query -W -f '${db:Status-Status}:${Package} ' "$@" 2>/dev/null || true) "
    for package in "$@"; do
        [[ $present == *" installed:$package "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0

    echo "Installing missing system packages: ${missing[*]}" >&2
    if may_install && update_lists && as_root apt-get install -y -qq --no-install-recommends -o DPkg::Lock::Timeout=120 "${missing[@]}" >/dev/null; then
        return 0
    fi
    echo "They could not be installed from here. Please run as root:" >&2
    echo "    apt-get update && apt-get install -y --no-install-recommends ${missing[*]}" >&2
    return 1
}

# A fresh system often updates itself at first. apt-get can wait for the end of that before it installs, but not before it updates its lists.
update_lists() {
    local said tries
    for tries in {1..60}; do
        said=$(as_root env LC_ALL=C apt-get update -qq 2>&1 >/dev/null) || true
        [[ $said == *'Could not get lock'* ]] || break
        sleep 2
    done
    [ -z "$said" ] || echo "$said" >&2
}

# To be called after the other packages: on a fresh system only their installation tells which packages there are.
need_dotnet() {
    has_dotnet && return 0
    # Ubuntu has it among its packages, Debian does not.
    if apt-get install --simulate dotnet-sdk-10.0 >/dev/null 2>&1 && need_packages dotnet-sdk-10.0 && has_dotnet; then
        return 0
    fi
    echo "The .NET 10 SDK is missing; https://dotnet.microsoft.com/download has it." >&2
    return 1
}

# An older SDK beside it does no harm, but cannot take its place.
has_dotnet() {
    [[ $'\n'$(dotnet --list-sdks 2>/dev/null) == *$'\n'10.* ]]
}

# Without a terminal nobody can type a password.
may_install() {
    [ "$(id -u)" -eq 0 ] || sudo -n true 2>/dev/null || { [ -t 0 ] && command -v sudo >/dev/null; }
}

as_root() {
    if [ "$(id -u)" -eq 0 ]; then
        DEBIAN_FRONTEND=noninteractive "$@"
    else
        sudo DEBIAN_FRONTEND=noninteractive "$@"
    fi
}

# Two builds at once would write the same files, so one waits for the other. The servers that a build leaves behind must not hold the lock.
build() { # PROJECT [OPTIONS]
    local lock="${BASH_SOURCE[0]%/*}/../artifacts/build.lock" alone=() show=(-v:q)
    mkdir -p "${lock%/*}"
    command -v flock >/dev/null && alone=(flock -o "$lock")
    # The first build takes minutes: on a terminal one sees which step runs, and for how long.
    [ -t 1 ] && show=(-v:m -tl:on)
    "${alone[@]}" dotnet msbuild "$@" -restore -nologo "${show[@]}"
}
