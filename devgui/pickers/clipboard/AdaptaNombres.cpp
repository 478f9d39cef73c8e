/*
 * Replaces names in one pass from left to right. Cambia does the search and the copying; CambiaId
 * and CambiaNombre supply the rule for where a match counts and how the new name is written.
 */
#include "devgui/pickers/clipboard/AdaptaNombres.h"

#include <algorithm>

namespace {

bool EsDePalabra(const QString& texto, int i)
{
    // Positions outside the text are no part of a word, so its start and end count as borders.
    return i >= 0 && i < texto.size() && (texto.at(i).isLetterOrNumber() || texto.at(i) == QLatin1Char('_'));
}

/// `nuevo` in the capitals and small letters of what it replaces.
QString ComoEstaba(const QStringRef& estaba, QString nuevo)
{
    // With "cliente" as the new name, "Cli" gives "Cliente", "CLI" gives "CLIENTE" and "cli" gives
    // "cliente".
    bool mayusculas = false, minusculas = false;
    for (int i = 0; i < estaba.size(); ++i) {
        const QChar c = estaba.at(i);
        mayusculas |= c.isUpper();
        minusculas |= c.isLower();
        if (i < nuevo.size())
            nuevo[i] = c.isUpper() ? nuevo.at(i).toUpper() : c.isLower() ? nuevo.at(i).toLower() : nuevo.at(i);
    }
    if (!mayusculas)
        return nuevo.toLower();
    return minusculas ? nuevo : nuevo.toUpper();
}

} // namespace

void AdaptaNombres::Anade(const QString& viejo, const QString& nuevo)
{
    if (viejo.isEmpty() || nuevo.isEmpty())
        return;
    // Inserted before the first shorter name; among equal lengths the earlier pair is tried first.
    const auto donde =
        std::find_if(m_pares.begin(), m_pares.end(), [&](const Par& par) { return par.viejo.size() < viejo.size(); });
    m_pares.insert(donde, {viejo, nuevo});
}

template<class Vale, class Nuevo>
bool AdaptaNombres::Cambia(QString& texto, Qt::CaseSensitivity cs, Vale vale, Nuevo nuevo) const
{
    QString salida;
    int copiado = 0;
    for (int i = 0; i < texto.size();) {
        // When the place does not suit the longest name, a shorter one may still fit here.
        const auto par = std::find_if(m_pares.begin(), m_pares.end(), [&](const Par& p) {
            return texto.midRef(i, p.viejo.size()).compare(p.viejo, cs) == 0 && vale(i, i + p.viejo.size());
        });
        if (par == m_pares.end()) {
            ++i;
            continue;
        }
        salida += texto.midRef(copiado, i - copiado);
        salida += nuevo(texto.midRef(i, par->viejo.size()), par->nuevo);
        copiado = i += par->viejo.size();
    }
    // Old names are never empty, so any replacement has moved this beyond 0.
    if (copiado == 0)
        return false;
    texto = salida + texto.midRef(copiado);
    return true;
}

bool AdaptaNombres::CambiaId(QString& id) const
{
    return Cambia(
        id, Qt::CaseSensitive, [&](int, int fin) { return fin == id.size() || id.at(fin) == QLatin1Char('_'); },
        [](const QStringRef&, const QString& nuevo) { return nuevo; });
}

bool AdaptaNombres::CambiaNombre(QString& nombre) const
{
    return Cambia(
        nombre, Qt::CaseInsensitive,
        [&](int inicio, int fin) { return !EsDePalabra(nombre, inicio - 1) && !EsDePalabra(nombre, fin); }, ComoEstaba);
}
