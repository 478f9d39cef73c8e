#!/bin/sh
# Runs a program with a home and settings folder of its own, without a display and in a fixed language,
# so that neither the user's settings and stored passwords nor the machine's locale take part.
casa=$(mktemp -d) || exit 1
trap 'rm -rf "$casa"' EXIT
trap : INT # Ctrl+C is for the program, which may have something to finish
export HOME="$casa" XDG_CONFIG_HOME="$casa/config" XDG_DATA_HOME="$casa/data" XDG_CACHE_HOME="$casa/cache"
# What somebody writes on purpose may be kept.
[ -z "${DOCUMENTOS:-}" ] ||
    { mkdir "$casa/config" && echo "XDG_DOCUMENTS_DIR=\"$DOCUMENTOS\"" >"$casa/config/user-dirs.dirs"; }
export XDG_RUNTIME_DIR="$casa" DBUS_SESSION_BUS_ADDRESS=disabled: LANG=C.UTF-8 LC_ALL=C.UTF-8 TZ=Europe/Madrid
export QT_QPA_PLATFORM="${QT_QPA_PLATFORM:-offscreen}" QT_LOGGING_RULES="${QT_LOGGING_RULES:-qt.qpa.*=false}"
# Only a test function that hangs is ended, also on a busy machine; before ctest's limit, so that the log names it.
export QTEST_FUNCTION_TIMEOUT="${QTEST_FUNCTION_TIMEOUT:-840000}"
raiz=$(dirname "$0")
export ASAN_OPTIONS="${ASAN_OPTIONS:-detect_leaks=1:abort_on_error=0:allocator_may_return_null=1}"
export UBSAN_OPTIONS="${UBSAN_OPTIONS:-print_stacktrace=1}"
export LSAN_OPTIONS="${LSAN_OPTIONS:-suppressions=$raiz/fugas.supp:print_suppressions=0}"
export TSAN_OPTIONS="${TSAN_OPTIONS:-suppressions=$raiz/hilos.supp:halt_on_error=0:second_deadlock_stack=1}"
"$@"
