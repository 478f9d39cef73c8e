/*
 * Finds the row for a typed text in a list of which only some rows have been read. `FilaTecleada`
 * judges the matches among the read rows and turns to the records only when there is none or when
 * the row beside the match is unread. `FilaPorNombre` then looks through an index of the field, or
 * through the listed records when they are few. `FilaDeTocayas` goes on in the index when that has
 * led to a record outside a long list.
 */
#include "clientgui/runner/FilaTecleada.h"

#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Indice.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/Parecido.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeydirArray.h"

#include <algorithm>

/// Goes on in the index from the record that has been read, name by name, while `vale`, to one that is in the list.
static int FilaDeTocayas(const ZCProcesadorListaClient& lista, ZCClientFicha& ficha,
                         const ZCIdentificadorPrimario& indice, const std::function<bool()>& vale)
{
    constexpr int nombres = 10; // two requests for each
    ZCRegistro& registro = *ficha.GetRegistro();
    const int k = registro.GetDiseno().PosicionIndice(indice);
    const ZCDisenoIndice& diseno = *registro.GetDiseno().BuscaIndice(k);
    for (int i = 0; i < nombres && vale() && registro.CalcularClaves(k); ++i) {
        // Cut to the first part of the index, the key stands for the name alone, so records that
        // differ only in later parts are found together.
        QByteArray clave = registro.GetKeydirArray(k)->GetClave(0).left(diseno.LongitudPartes(1));
        ZCTabladir tocayas;
        ficha.BusTdParte(indice, clave, tocayas);
        // Crossing leaves those of this name that are in the list, too; one of them is enough.
        if (tocayas.Cruzar(lista.GetTabladir()))
            return lista.GetTabladir().LocalizarDir(tocayas.at(0));
        // Filled up with the highest byte, the key goes past the rest of this name, and `clMayor`
        // comes to the next one. A first part of 4 bytes in a key of 10 gets 6 such bytes. Without
        // them the search could stop at the same name again.
        clave.append(diseno.longitud - clave.size(), '\xFF');
        if (!ficha.BuscaLeeKey(indice, clave.constData(), clMayor))
            break;
    }
    return -1;
}

int FilaPorNombre(const ZCProcesadorListaClient& lista, int campo, const QString& texto, bool comienzo)
{
    constexpr unsigned int muchas = 1000; // to be read one by one
    const ZCClientFicha* suya = lista.GetClientFicha();
    // A record of its own, so that searching does not move the one the list works with.
    ZCClientFicha ficha(suya->GetSucursal(), suya->GetIDTabla());
    const ZCDisenoTabla::Campo* buscado =
        ficha.GetRegistro() ? ficha.GetRegistro()->GetDiseno().BuscaCampo(campo) : nullptr;
    if (!buscado)
        return -1;
    const ZCMapObjeto* indice = GetIndiceCompletoDelCampo(ficha.GetTabla(), buscado->id);
    if (!indice)
        indice = GetIndiceDelCampo(ficha.GetTabla(), buscado->id);
    // An index with a condition need not hold every record, so a miss in it would prove nothing.
    if (indice && HayCondicionParaIndexar(indice))
        indice = nullptr;
    // Without an index each record must be compared: 1000 are still read, 1001 give -1 at once.
    if (!indice && lista.GetTabladir().count() > muchas)
        return -1;
    const auto entreEllas = [&] {
        return ficha.LeeLaMasParecida(lista.GetTabladir(), comienzo ? parecidoComienzo : parecidoPlegado,
                                      [&] { return Parecido(texto, TextoVisible(ficha, campo)); });
    };
    const auto fila = [&](bool hallada) { return hallada ? lista.GetTabladir().LocalizarDir(ficha.GetDir()) : -1; };
    if (!indice)
        return fila(entreEllas());
    const bool hallada = ficha.BuscaLeeTecleada(indice->GetIdentificador(), {ZCDato(texto)}, comienzo);
    // A miss gives -1 and a hit in the list its position. Only a hit outside the list goes on
    // below.
    if (!hallada || fila(true) >= 0)
        return fila(hallada);
    // The index has led to one of the same name that is not in the list.
    return lista.GetTabladir().count() <= muchas ? fila(entreEllas())
                                                 : FilaDeTocayas(lista, ficha, indice->GetIdentificador(), [&] {
                                                       return Parecido(texto, TextoVisible(ficha, campo)) >=
                                                              (comienzo ? parecidoComienzo : parecidoPlegado);
                                                   });
}

/// A whole name goes before longer ones that stand around it.
static QModelIndexList PrefiereEntera(const QModelIndexList& halladas, int rol, const QVariant& buscado,
                                      Qt::MatchFlags como)
{
    const QString texto = buscado.toString();
    // The low four bits of the flags hold the kind of match; case and wrapping lie above them and
    // do not matter here.
    if (halladas.size() != 1 || (como & 15) != Qt::MatchStartsWith || texto.isEmpty())
        return halladas;
    // Looks down and then up from the match as long as the rows begin with the text. With "Ana"
    // typed and "Anabel" matched, an "Ana" in the row above is taken. Past either end the index is
    // invalid and the loop stops.
    for (const int paso : {1, -1}) {
        for (QModelIndex i = halladas.first(); i.isValid(); i = i.sibling(i.row() + paso, i.column())) {
            const QString suyo = i.data(rol).toString();
            if (!suyo.startsWith(texto, Qt::CaseInsensitive))
                break;
            // It begins with the text and is as long, so it is the same but for case.
            if (suyo.size() == texto.size())
                return {i};
        }
    }
    return halladas;
}

static int filasHalladas = 0;
int GetFilasHalladas() { return filasHalladas; }

static QModelIndexList Cuenta(const QModelIndexList& halladas)
{
    // Adds up rows, not calls, and is not reset here.
    filasHalladas += halladas.size();
    return halladas;
}

QModelIndexList FilaTecleada(const QAbstractItemModel& modelo, const ZCProcesadorListaClient* lista,
                             const QString& ruta, const QModelIndexList& halladas, const QModelIndex& desde, int rol,
                             const QVariant& buscado, Qt::MatchFlags como)
{
    const QModelIndexList leida = PrefiereEntera(halladas, rol, buscado, como);
    const QString texto = buscado.toString();
    // Without any of them an index would lead to its first name, and the space bar marks.
    const bool hayLetra = std::any_of(texto.begin(), texto.end(), [](QChar letra) { return letra.isLetterOrNumber(); });
    // Several matches are left as they are, and a path with a dot is no single field that could be
    // looked up below.
    if (!lista || leida.size() > 1 || (como & 15) != Qt::MatchStartsWith || ruta.isEmpty() ||
        ruta.contains(QLatin1Char('.')) || !hayLetra)
        return Cuenta(leida);
    const auto sinLeer = [&](int pasos) {
        // Beyond the first or last row there is no text, which counts as read.
        const QModelIndex vecina = leida.first().sibling(leida.first().row() + pasos, desde.column());
        return vecina.data(rol).toString() == QLatin1String("...");
    };
    // With both neighbours read, a whole name beside the match would have been seen already.
    if (!leida.isEmpty() && !sinLeer(1) && !sinLeer(-1))
        return Cuenta(leida);
    int fila = -1;
    Puerta([&] {
        const int campo =
            lista->GetClientFicha()->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(ruta));
        // With a match at hand only a whole name is better; without one a beginning will do.
        fila = FilaPorNombre(*lista, campo, texto, leida.isEmpty());
    });
    // If the records give nothing, the match among the read rows still stands.
    return Cuenta(fila < 0 ? leida : QModelIndexList{modelo.index(fila, desde.column())});
}
