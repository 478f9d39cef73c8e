/*
 * Runs a search or replacement over a script and records where each hit lies, both as offset and
 * as line and column. AnotaLugares does the recording for all three functions and also keeps the
 * text itself. SigueScriptText needs that kept text: it compares it with the edited one to move
 * the offsets, then records everything anew.
 */
#include "core/model/ZCFoundInFile.h"

#include "core/values/Textos.h"

#include <algorithm>

namespace {

/// Adds line and column of ascending positions.
void AnotaLugares(const QString& texto, const QList<int>& posiciones, ZCFoundInFile& hallado)
{
    int linea = 1;
    int inicio = 0;
    int salto = texto.indexOf(QLatin1Char('\n'));
    for (const int posicion : posiciones) {
        for (; salto != -1 && salto < posicion; salto = texto.indexOf(QLatin1Char('\n'), inicio)) {
            ++linea;
            inicio = salto + 1;
        }
        hallado.addItem(linea, posicion - inicio + 1);
    }
    // These two are replaced whereas lines and columns are appended, so a `hallado` used before
    // must have its lines and columns cleared first.
    hallado.texto = texto;
    hallado.posiciones = posiciones;
}

} // namespace

bool BuscarEnScriptText(const QString& texto, const QString& buscado, Qt::CaseSensitivity mayusculas,
                        ZCFoundInFile* hallado)
{
    QList<int> posiciones;
    BuscarEnScriptText(texto, buscado, posiciones, mayusculas);
    AnotaLugares(texto, posiciones, *hallado);
    return !posiciones.isEmpty();
}

bool ReemplazarEnScriptText(QString& texto, const QString& buscado, Qt::CaseSensitivity mayusculas,
                            const QString& nuevo, ZCFoundInFile* hallado)
{
    QList<int> posiciones;
    ReemplazarEnScriptText(texto, buscado, posiciones, mayusculas, nuevo);
    // Runs after the replacement, so the lines and the kept text are those of the changed script.
    AnotaLugares(texto, posiciones, *hallado);
    return !posiciones.isEmpty();
}

void SigueScriptText(const QString& texto, const QString& buscado, ZCFoundInFile* hallado)
{
    const QString& viejo = hallado->texto;
    // Length of the common tail. From "ab foo" to "ab x foo" it is 4, so the change ends at 2 in
    // the old text and the hit at 3 moves to 5.
    const int detras =
        int(std::mismatch(viejo.rbegin(), viejo.rend(), texto.rbegin(), texto.rend()).first - viejo.rbegin());
    const int cambio = viejo.size() - detras; // ends here
    QList<int> posiciones;
    for (int i = 0; i < hallado->posiciones.size(); ++i) {
        const int posicion = hallado->posiciones.at(i);
        // A hit right at the end of the change moves only if the old text still had it there.
        // Esta() reads the old text, so this must come before AnotaLugares replaces it.
        const bool seMueve = posicion > cambio || (posicion == cambio && hallado->Esta(i, buscado));
        // Places before or inside the change stay, but no further than where the new tail begins,
        // which keeps the list ascending.
        posiciones.append(seMueve ? posicion + texto.size() - viejo.size() : qMin(posicion, texto.size() - detras));
    }
    hallado->lineas.clear();
    hallado->columnas.clear();
    AnotaLugares(texto, posiciones, *hallado);
}
