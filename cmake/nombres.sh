#!/bin/bash
# Sources are compiled in bundles, where a name that only one source knows meets those of its neighbours. Two functions of
# one name need not even be an error: another one may be called than before. So such names are unique in their library.
# Prints those that are not, with their sources.   nombres.sh FOLDER ...
# The tests of a folder are compiled together, too, but not with those below it.
for carpeta; do
    hondo=(); [[ $carpeta != tests/* ]] || hondo=(-maxdepth 1)
    find "$carpeta" "${hondo[@]}" -name '*.cpp' ! -name main.cpp -print0 | sort -z | xargs -0 -r ctags -f - --languages=C++ \
        --kinds-C++=fvsctgu --excmd=number --fields=Ksf --sort=no | awk -F '\t' -v carpeta="$carpeta" '
        {
            ambito = ""; propio = 0
            for (i = 5; i <= NF; i++)
                if ($i ~ /^(namespace|class|struct|union|enum|function):/) ambito = $i
                else if ($i ~ /^file:/) propio = 1
            if ($1 ~ /^(operator|__anon)/ || (ambito && ambito !~ /^namespace:__anon[^:]*$/)) next
            if (ambito) propio = 1
            if (!index(donde[$1], " " $2 " ")) { donde[$1] = donde[$1] " " $2 " "; n[$1]++ }
            if (propio) propios[$1] = 1
            if ($4 != "typedef") otro[$1] = 1
        }
        END { for (x in n) if (n[x] > 1 && propios[x] && otro[x]) print carpeta ": " x " in" donde[x] }'
done | tr -s ' ' | sort
