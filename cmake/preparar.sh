# The set-up that ./check and ./run share. Sourced by bash, with the repository's top as the current folder.

# What a Debian 12 machine needs to build and run the system.
paquetes=(
    cmake ninja-build g++ ccache mold
    qtbase5-dev qtscript5-dev libqt5svg5-dev libqt5xmlpatterns5-dev qtmultimedia5-dev libqt5sql5-sqlite
    openssl libintelrdfpmath-dev libffi-dev zlib1g-dev libzint-dev qtkeychain-qt5-dev
    fonts-dejavu-core fonts-liberation poppler-utils
    qtdeclarative5-dev qml-module-qtquick2 qml-module-qtquick-window2 qml-module-qtquick-localstorage
    libqt5webkit5-dev libqscintilla2-qt5-dev libxcb-xinput-dev qttools5-dev-tools qttranslations5-l10n xvfb
)

gigas=1 # what all that is built takes
pasos=()

# di STEP: what begins now.
di()
{
    printf '\n== %s\n' "$*"
    pasos+=("$SECONDS $*")
}

# How long each step took, to its end or to this moment.
tiempos()
{
    local i fin
    printf '\n'
    for ((i = 0; i < ${#pasos[@]}; i++)); do
        fin=${pasos[i + 1]:-$SECONDS}
        printf '%5d s  %s\n' $((${fin%% *} - ${pasos[i]%% *})) "${pasos[i]#* }"
    done
}

falla()
{
    printf '\n%s: %s\n' "$0" "$*" >&2
    exit 1
}

# Installs the packages that are missing; a moment's work when none is.
prepara()
{
    local faltan=() como=(flock .) paquete
    command -v dpkg-query >/dev/null || falla "this needs a Debian 12 machine; there is no dpkg here."
    local puestos
    puestos=" $(dpkg-query -W -f '${db:Status-Status}:${Package} ' "${paquetes[@]}" 2>/dev/null)" || true
    for paquete in "${paquetes[@]}"; do
        [[ $puestos == *" installed:$paquete "* ]] || faltan+=("$paquete")
    done
    ((${#faltan[@]})) || return 0

    di "Installing what is missing: ${faltan[*]}"
    if ((EUID != 0)); then
        command -v sudo >/dev/null || falla "there is no sudo; run this as root once, or install the packages above."
        como+=(sudo)
    fi
    como+=(env DEBIAN_FRONTEND=noninteractive apt-get -y -q -o Acquire::Retries=3)
    "${como[@]}" update || falla "apt cannot read its package lists; is the network reachable?"
    sin_cluster "${como[@]}" install --no-install-recommends "${faltan[@]}" ||
        falla "apt could not install the packages above; is the network reachable, and is there room on the disk?"
}

# Runs apt, which would start a database server of its own with PostgreSQL. Whoever installs another version later expects
# his, so the setting does not stay; nor is it made where PostgreSQL is at home already.
sin_cluster()
{
    local carpeta=/etc/postgresql-common/createcluster.d resultado=0 como=()
    ((EUID == 0)) || como=(sudo)
    if [[ " ${faltan[*]} " != *" postgresql "* || -d /usr/lib/postgresql ]]; then
        "$@"
        return
    fi
    "${como[@]}" mkdir -p "$carpeta"
    echo 'create_main_cluster = false' | "${como[@]}" tee "$carpeta/zintra.conf" >/dev/null
    "$@" || resultado=$?
    "${como[@]}" rm -f "$carpeta/zintra.conf"
    return $resultado
}

# construye PRESET [TARGET ...]: configures when that is due, and builds all, or what is named. Whoever comes meanwhile
# waits.
construye()
{
    di "Building '$1' in build/$1"
    mkdir -p "build/$1" && [[ -w build/$1 ]] ||
        falla "this user may not write in $PWD/build/$1; work in a copy of the repository that is yours."
    if [[ ! build/$1/build.ninja -nt CMakePresets.json ]]; then
        flock "build/$1" cmake --preset "$1" ||
            falla_obra "the build '$1' cannot be configured; the reason stands above."
    fi
    flock "build/$1" cmake --build --preset "$1" -j "$(nproc)" ${2:+--target "${@:2}"} ||
        falla_obra "the build '$1' has failed; the first error stands above."
}

falla_obra()
{
    local megas=$(($(df --output=avail -k build | tail -n 1) / 1024))
    ((megas >= 100)) || falla "the disk is full; make room, $gigas GB are enough, and repeat the command."
    falla "$1"
}
