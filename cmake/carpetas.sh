#!/bin/bash
# Compares the includes of a library with its table in ARCHITECTURE.md: each folder uses itself and those above it. The
# text over the table names with their folder, as in `editors/undo`, the headers that all may use. Prints what differs.
# carpetas.sh LIBRARY ...
cd "$(dirname "$0")/.." || exit 1
for biblioteca; do
    grep -roE --include='*.cpp' --include='*.h' "^#include \"$biblioteca/[^\"]+" "$biblioteca" | LC_ALL=C sort |
        awk -v biblioteca="$biblioteca" '
        function queja(que) { print biblioteca "/" que }
        FNR == NR {
            if (index($0, "Inside `" biblioteca "/`")) dentro = 1
            else if (n && !/^\|/) dentro = 0
            if (!dentro) next
            trozos = split($0, trozo, "`")
            if (/^\| `/) puesto[trozo[2]] = ++n
            else for (i = 2; i <= trozos; i += 2)
                if (trozo[i] ~ /\/./) {
                    patron = trozo[i]
                    gsub(/\./, "\\.", patron)
                    gsub(/\*/, "[^/]*", patron)
                    todos[trozo[i]] = "^" patron "(/|$)"
                }
            next
        }
        {
            split($0, par, ":#include \"" biblioteca "/")
            quien = substr(par[1], length(biblioteca) + 2)
            split(quien, a, "/"); split(par[2], b, "/")
            if (!(a[1] in puesto)) { if (!dicho[a[1]]++) queja(a[1] " has no row"); next }
            if (puesto[b[1]] <= puesto[a[1]] && b[1] in puesto) next
            for (t in todos) if (par[2] ~ todos[t]) { usado[t] = 1; next }
            queja(quien " uses " par[2])
        }
        END {
            if (!n) queja(" has no table")
            for (f in puesto) if (system("test -d " biblioteca "/" f)) queja(f " is no folder")
            for (t in todos) if (!usado[t]) queja(t " need not be named: only folders below it use it")
        }' ARCHITECTURE.md -
done
