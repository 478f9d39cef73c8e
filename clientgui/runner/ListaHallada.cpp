/*
 * Brings a shown list up to date with a newly found one without undoing what people did to it.
 * RenuevaHallada compares three lists: the one on screen, what was found before (`hallada`) and
 * what is found now. A record removed by hand stops the renewal; otherwise the new list takes over
 * the order on screen.
 */
#include "clientgui/runner/ListaHallada.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/LoQueHace.h"
#include "core/kinds/Proceso.h"
#include "core/process/ZCProcesadorLista.h"

#include <algorithm>

const ZCProcesadorLista* GetLista(ZCPVControl* vista)
{
    return vista && dynamic_cast<VistaDeLista*>(vista)
               ? dynamic_cast<const ZCProcesadorLista*>(vista->GetProcesadorInterno())
               : nullptr;
}

// One object that fails the test makes the whole answer false, and so does an id without an
// object; an empty list passes.
bool SeBuscaSinPreguntar(const QList<ZCIdentificadorTotal>& objetos)
{
    return std::all_of(objetos.cbegin(), objetos.cend(), [](const ZCIdentificadorTotal& id) {
        const ZCMapObjeto* objeto = id.GetMapObjeto();
        if (!objeto || GetCreadorVista(objeto->GetTipo()))
            return objeto != nullptr;
        return objeto->GetTipo() == moProceso
                   ? GetLenguajeScript(objeto) == 0 && SoloCarga(objeto)
                   : objeto->GetTipo() == moBusqueda && GetFormularioBusqueda(objeto).IsEmpty();
    });
}

static QVector<quint32> Comunes(const ZCTabladir& una, const ZCTabladir& otra)
{
    QVector<quint32> comunes;
    for (const quint32 n : una.GetDirs())
        if (otra.Contiene(n))
            comunes.append(n);
    return comunes;
}

/// Whether people have removed what belongs to a list.
static bool LaHanCambiado(const ZCTabladir& mostrada, const ZCTabladir& calculada, const ZCTabladir& ahora)
{
    // Found both times but not shown means removed by hand; records that turn up only now do not
    // count.
    const QVector<quint32> suyas = Comunes(calculada, ahora);
    return std::any_of(suyas.cbegin(), suyas.cend(), [&](quint32 n) { return !mostrada.Contiene(n); });
}

/// Who has sorted a list finds what is new behind the others; one that he has turned round stays so.
static ZCTabladir EnElOrdenDe(const ZCTabladir& mostrada, const ZCTabladir& calculada, const ZCTabladir& ahora)
{
    const QVector<quint32> vistas = Comunes(mostrada, calculada), halladas = Comunes(calculada, mostrada);
    // With 1,2,3 found before, 3,2,1 on screen counts as turned round, and 1,2,3,4 found now
    // becomes 4,3,2,1. With 3,1,2 on screen it counts as sorted and becomes 3,1,2,4.
    const bool alReves = vistas != halladas && std::equal(vistas.cbegin(), vistas.cend(), halladas.crbegin());
    const bool ordenada = vistas != halladas && !alReves;
    QVector<quint32> dirs = ordenada ? Comunes(mostrada, ahora) : ahora.GetDirs();
    if (alReves)
        std::reverse(dirs.begin(), dirs.end());
    for (const quint32 n : ahora.GetDirs())
        if (ordenada && !mostrada.Contiene(n))
            dirs.append(n);
    // Shown, but in neither finding: these came into the list some other way and stay, at the end.
    for (const quint32 n : mostrada.GetDirs())
        if (!calculada.Contiene(n) && !ahora.Contiene(n))
            dirs.append(n);
    ZCTabladir lista;
    lista.SetDirs(dirs);
    return lista;
}

ZCTabladir ConLaQueQueda(const ZCTabladir& ahora, const ZCTabladir& calculada, zdir queda)
{
    // Found before 5,7,9 and now 5,8: to keep 9, the search steps back over the lost 7 to 5, which
    // gives 5,9,8. Without a surviving predecessor the record goes to the front.
    int sitio = calculada.LocalizarDir(queda);
    while (sitio > 0 && !ahora.Contiene(calculada.at(unsigned(sitio - 1))))
        --sitio;
    QVector<quint32> dirs = ahora.GetDirs();
    dirs.insert(sitio > 0 ? ahora.LocalizarDir(calculada.at(unsigned(sitio - 1))) + 1 : 0, queda);
    ZCTabladir lista;
    lista.SetDirs(dirs);
    return lista;
}

void RenuevaHallada(ZCPVControl& vista, ZCTabladir& hallada, const ZCTabladir& ahora)
{
    const ZCTabladir mostrada = GetLista(&vista)->GetTabladir();
    if (LaHanCambiado(mostrada, hallada, ahora))
        return;
    auto& lista = dynamic_cast<VistaDeLista&>(vista);
    // A report by groups sorts itself.
    const ZCMapObjeto* objeto = vista.GetObjetoMain();
    const ZCTabladir nueva =
        objeto && objeto->GetTipo() == moInforme ? ahora : lista.EnSuOrden(EnElOrdenDe(mostrada, hallada, ahora));
    // Only after the comparison, which needs the earlier finding, and in the order found, not
    // shown: otherwise a sorting by hand could not be recognised next time.
    hallada = ahora;
    if (nueva != mostrada)
        lista.Renueva(nueva);
}
