#!/bin/sh
# Runs a program with a home and settings folder of its own, so that the user's settings and stored passwords take no part.
#   aparte.sh PROGRAM ...            a test: no display, and an environment that is the same on every machine
#   CASA=DIR aparte.sh PROGRAM ...   people at work: the environment is theirs, and the home is kept there
# ZCL_PLATAFORMA=xcb shows a test on the display.
raiz=$(dirname "$(realpath "$0")")
programa=$1
fresca=$(mktemp -d) || exit 1
trap 'rm -rf "$fresca"' EXIT
trap : INT HUP # Ctrl+C and a closed terminal are for the program, which may have something to finish
casa=${CASA:-$fresca}
mkdir -p "$casa/config" && chmod 700 "$casa" || exit 1

set -- HOME="$casa" XDG_CONFIG_HOME="$casa/config" XDG_DATA_HOME="$casa/data" XDG_CACHE_HOME="$casa/cache" \
    XDG_RUNTIME_DIR="$fresca" \
    QT_LOGGING_RULES="${QT_LOGGING_RULES:-qt.qpa.*=false}" "$@"

if [ -n "${CASA:-}" ]; then
    # What somebody writes on purpose has a place of its own.
    [ -z "${DOCUMENTOS:-}" ] || echo "XDG_DOCUMENTS_DIR=\"$DOCUMENTOS\"" >"$casa/config/user-dirs.dirs"
    # Large letters and strong contrasts come from the desktop, and a screen reader by its bus.
    ajustes=${XDG_CONFIG_HOME:-$HOME/.config}/kdeglobals
    [ ! -e "$ajustes" ] || ln -sf "$ajustes" "$casa/config/kdeglobals"
    # Their language and formats, but for the bytes of texts.
    env -u LC_ALL LANG="${LC_ALL:-${LANG:-}}" LC_CTYPE=C.UTF-8 DBUS_SESSION_BUS_ADDRESS="${DBUS_SESSION_BUS_ADDRESS:-disabled:}" QT_QPA_PLATFORM="${QT_QPA_PLATFORM:-offscreen}" "$@"
    exit
fi

# What a test is told on purpose.
for variable in $(env | sed -nE 's/^((ZCL|QTEST)_[A-Za-z0-9_]*|[ALTU][A-Z]*SAN_OPTIONS|FOTOS|CAPTURAS|IMAGEN|IMAGENES|PDF|GUARDA_CAJA|OSCURO|SEMILLAS|DESDE|ZSERVER_INI|TMPDIR)=.*/\1/p'); do
    eval "valor=\$$variable"
    set -- "$variable=$valor" "$@"
done
[ -z "${ZCL_PLATAFORMA:-}" ] || set -- DISPLAY="${DISPLAY:-}" XAUTHORITY="${XAUTHORITY:-$HOME/.Xauthority}" "$@"
# Random walks find what is used long after it was freed; for all others a little freed memory is kept for that.
case $programa in *_azar*) liberado= ;; *) liberado=:quarantine_size_mb=16 ;; esac
# The leak check takes a plugin's thread-local memory for another kind where it begins 16 bytes into a page, and crashes.
liberado=$liberado:intercept_tls_get_addr=0
# The driver of the graphics card loses a little memory on some machines, and nobody draws with it.
set -- QT_XCB_GL_INTEGRATION=none "$@"
# Only a test function that hangs is ended, also on a busy machine; before ctest's limit, so that the log names it. A long
# run takes any time.
limite=840000
[ -z "${SEMILLAS+larga}" ] || limite=2000000000
env -i PATH=/usr/local/sbin:/usr/local/bin:/usr/sbin:/usr/bin:/sbin:/bin USER="$(id -un)" FONTCONFIG_FILE="$raiz/tipos.conf" \
    LANG=C.UTF-8 LC_ALL=C.UTF-8 DBUS_SESSION_BUS_ADDRESS=disabled: TZ=Europe/Madrid \
    QT_QPA_PLATFORM="${ZCL_PLATAFORMA:-offscreen}" QTEST_FUNCTION_TIMEOUT=$limite \
    ASAN_OPTIONS=detect_leaks=1:abort_on_error=0:allocator_may_return_null=1$liberado UBSAN_OPTIONS=print_stacktrace=1 \
    LSAN_OPTIONS="suppressions=$raiz/fugas.supp:print_suppressions=0" \
    TSAN_OPTIONS="suppressions=$raiz/hilos.supp:halt_on_error=0:second_deadlock_stack=1" "$@"
