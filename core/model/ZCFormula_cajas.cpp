#include "core/model/ZCFormula.h"

#include "core/formula/FormulaNombres.h"
#include "core/model/CajasFormula.h"
#include "core/store/DesdeCaja.h"
#include "core/store/ZCMapEstibador.h"

namespace {

/// A box as references show it: its name, and by its type ".dat" or ".app".
QString NombreMostrado(const ZCMapCaja* caja)
{
    return caja->GetNombre() + QLatin1String(caja->GetTipo() == ZCMapCaja::cajaDatos ? ".dat" : ".app");
}

bool TerminaPalabra(QChar c)
{
    return c == QLatin1Char('(') || c == QLatin1Char('"') || LexicoFormula::EsDelimitador(c);
}

/// How many characters introduce a reference at a position; 0 when none begins there.
int PrefijoDeReferencia(const QString& texto, int i)
{
    if (texto.at(i) == QLatin1Char('~') || texto.at(i) == QLatin1Char('$'))
        return 1;
    const QStringRef cuatro = texto.midRef(i, 4);
    return cuatro == QLatin1String("fun:") || cuatro == QLatin1String("dll:") ? 4 : 0;
}

int SaltaBlancos(const QString& texto, int i)
{
    while (i < texto.size() && LexicoFormula::EsBlanco(texto.at(i)))
        ++i;
    return i;
}

/// Where the name of a box that is not loaded ends: behind the nearest extension, else with the word.
int FinDeNombreDesconocido(const QString& texto, int desde)
{
    if (desde < texto.size() && texto.at(desde) == QLatin1Char('?'))
        return desde + 1;
    // fin keeps the first end of a word while the search for an extension goes on: from 0,
    // "Ventas(viejo).dat" ends at 17, but "Ventas(viejo)" at 6.
    int fin = -1;
    for (int i = desde; i < texto.size(); ++i) {
        const QChar c = texto.at(i);
        // A literal or another reference begins here, and an extension behind it would not belong
        // to this name.
        if (c == QLatin1Char('"') || c == QLatin1Char('@') || c == QLatin1Char('~') || c == QLatin1Char('$'))
            break;
        if (fin < 0 && TerminaPalabra(c))
            fin = i;
        const QStringRef extension = texto.midRef(i, 4);
        if (extension == QLatin1String(".dat") || extension == QLatin1String(".app"))
            return i + 4;
    }
    return fin < 0 ? texto.size() : fin;
}

bool NombraCaja(LexicoFormula::Clase clase)
{
    return clase == LexicoFormula::variableGlobal || clase == LexicoFormula::constante ||
           clase == LexicoFormula::funcionProceso || clase == LexicoFormula::funcionDll;
}

/// A stored reference, and the name under which its box is shown.
struct ReferenciaConocida
{
    QString objeto;
    QString caja;
    QString nombreCaja;
    bool usada = false;
};

QList<ReferenciaConocida> ReferenciasConocidas(const QString& guardado)
{
    QList<ReferenciaConocida> referencias;
    FormulaNombres nombres(guardado);
    while (nombres.Siguiente()) {
        const QString nombre = nombres.GetNombre();
        const int arroba = nombre.indexOf(QLatin1Char('@'));
        if (arroba < 0 || !NombraCaja(nombres.GetClase()))
            continue;
        const ZCMapCaja* caja = GetEstibador()->GetCaja(nombre.left(arroba));
        referencias.append(
            {nombre.mid(arroba + 1), nombre.left(arroba), caja ? NombreMostrado(caja) : QStringLiteral("?")});
    }
    return referencias;
}

/// The next of the known references that is shown like this, or the last one again; null for a new one.
const ReferenciaConocida* Reconoce(QList<ReferenciaConocida>& conocidas, const QString& objeto, const QStringRef& caja)
{
    ReferenciaConocida* hallada = nullptr;
    for (ReferenciaConocida& referencia : conocidas) {
        if (referencia.objeto != objeto || !caja.startsWith(referencia.nombreCaja))
            continue;
        hallada = &referencia;
        if (!referencia.usada)
            break;
    }
    if (hallada)
        hallada->usada = true;
    return hallada;
}

} // namespace

void ZCFormula::CambiaIdCajaPorNombreCaja(const QString& guardado, QString& mostrado)
{
    FormulaNombres nombres(guardado);
    while (nombres.Siguiente()) {
        if (!NombraCaja(nombres.GetClase()))
            continue;
        const QString nombre = nombres.GetNombre();
        const int arroba = nombre.indexOf(QLatin1Char('@'));
        if (arroba < 0)
            continue;
        // A box that is not loaded shows as "?", and its identifier can then be found again only
        // through a stored text that still holds it.
        const ZCMapCaja* caja = GetEstibador()->GetCaja(nombre.left(arroba));
        nombres.Cambia(nombre.mid(arroba + 1) + QLatin1Char('@') + (caja ? NombreMostrado(caja) : QStringLiteral("?")));
    }
    mostrado = nombres.GetTexto();
}

void ZCFormula::CambiaNombreCajaPorIdCaja(const QString& mostrado, QString& guardado)
{
    ::CambiaNombreCajaPorIdCaja(mostrado, guardado, QString());
}

void CambiaNombreCajaPorIdCaja(const QString& mostrado, QString& guardado, const QString& anterior,
                               const QMap<int, QString>& elegidas)
{
    // This copy, and the reading of anterior before guardado is cleared, allow a caller to pass
    // one string both as source and as result.
    const QString texto = mostrado;
    QList<ReferenciaConocida> conocidas = ReferenciasConocidas(anterior);
    for (const QString& elegida : elegidas) // copied by hand they mean the same
        conocidas += ReferenciasConocidas(elegida);
    guardado.clear();
    if (ZCFormula::EsJavaScript(texto)) {
        guardado = texto;
        return;
    }
    // The names of boxes may hold blanks and operators, so the text is not cut into words: what stands behind the "@"
    // is compared with the boxes that there are.
    QList<const ZCMapCaja*> cajas;
    if (const ZCMapCaja* desde = DesdeCaja::Esta()) { // of several with one name it means its own
        cajas.append(desde);
        desde->GetAllCajasHeredadas(cajas);
    }
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion())
        cajas.append(caja);
    int copiado = 0;
    bool empieza = true; // a reference may begin here
    for (int i = 0; i < texto.size(); ++i) {
        const QChar c = texto.at(i);
        if (LexicoFormula::EsBlanco(c))
            continue;
        if (c == QLatin1Char('"')) {
            // Nothing in a literal is a reference. If it is not closed the scan ends, and the rest
            // is copied as it stands after the loop.
            const int cierre = LexicoFormula::BuscaCierreLiteral(texto, i);
            if (cierre < 0)
                break;
            i = cierre;
            empieza = true;
            continue;
        }
        // prefijo needs the state left by the previous character, so it is computed before empieza
        // is updated. Blanks do not touch that state.
        const int prefijo = empieza ? PrefijoDeReferencia(texto, i) : 0;
        empieza = TerminaPalabra(c);
        if (prefijo == 0)
            continue;

        int arroba = i + prefijo;
        while (arroba < texto.size() && texto.at(arroba) != QLatin1Char('@') && !TerminaPalabra(texto.at(arroba)))
            ++arroba;
        if (arroba == texto.size() || texto.at(arroba) != QLatin1Char('@')) {
            i = arroba - 1;
            continue;
        }
        const int inicio = SaltaBlancos(texto, arroba + 1);
        QString id;
        int largo = 0;
        for (const ZCMapCaja* caja : cajas) {
            const QString nombre = NombreMostrado(caja);
            // The strict comparison lets a longer name win, "A.dat.dat" over "A.dat", and among
            // equal names keeps the first, which is the own box or an inherited one if it has that
            // name.
            if (nombre.size() > largo && texto.midRef(inicio, nombre.size()) == nombre) {
                largo = nombre.size();
                id = caja->GetIdentificador();
            }
        }
        // simplified() turns tabs and line breaks into spaces, so that remove() catches them as
        // well.
        const QString objeto = texto.mid(i + prefijo, arroba - i - prefijo).simplified().remove(QLatin1Char(' '));
        QList<ReferenciaConocida> elegida = ReferenciasConocidas(elegidas.value(i));
        const ReferenciaConocida* conocida = Reconoce(elegida, objeto, texto.midRef(inicio));
        if (!conocida)
            conocida = Reconoce(conocidas, objeto, texto.midRef(inicio));
        // A known reference overrules the match by name. It also keeps the identifier of a box
        // shown as "?", which would otherwise be stored as "?".
        if (conocida) {
            largo = conocida->nombreCaja.size();
            id = conocida->caja;
        }
        const int fin = largo > 0 ? inicio + largo : FinDeNombreDesconocido(texto, inicio);
        guardado += texto.midRef(copiado, i + prefijo - copiado);
        guardado += (largo > 0 ? id : QStringLiteral("?")) + QLatin1Char('@') + objeto;
        copiado = fin;
        i = fin - 1;
    }
    guardado += texto.midRef(copiado);
}

QString MostradoParaLexico(const QString& mostrado)
{
    if (!mostrado.contains(QLatin1Char('@')))
        return mostrado;
    QString texto = mostrado;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion()) {
        const QString nombre = QLatin1Char('@') + NombreMostrado(caja);
        // One underscore for each character keeps all positions: "X@Mi caja.dat" gets 11 of them,
        // and the blank no longer splits the name.
        texto.replace(nombre, QLatin1Char('@') + QString(nombre.size() - 1, QLatin1Char('_')));
    }
    return texto;
}
