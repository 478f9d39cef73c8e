/*
 * Lists the tables that a box can see and moves them in and out of combo boxes. An entry carries
 * the full reference of its table as data, so choosing and reading back work by reference and not
 * by the text shown.
 */
#include "devgui/wizards/TablasParaElegir.h"

#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QCoreApplication>
#include <QLabel>

ZCEnumList GetTablasParaElegir(const ZCMapCaja* caja, const std::function<bool(const ZCMapObjeto*)>& vale)
{
    QList<const ZCMapObjeto*> tablas;
    caja->GetAllObjetos(moTabla, tablas);
    SortMapObjetosById(tablas);
    ZCEnumList lista;
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        // An empty `vale` lets every table through.
        if (vale && !vale(tabla))
            continue;
        QString texto;
        tabla->GetFullDescriptor(texto);
        lista.addItem(texto, QVariant::fromValue(tabla->GetFullID()));
    }
    return lista;
}

void LlenaTablas(QComboBox* combo, const ZCEnumList& tablas)
{
    const QIcon icono = GetGestorRecursos()->GetIcono(moTabla);
    // `textos` and `valores` run parallel, with one entry in each for a table.
    for (int i = 0; i < tablas.textos.size(); ++i)
        combo->addItem(icono, tablas.textos.at(i), tablas.valores.at(i));
}

QLabel* AvisoSinTablas(const ZCMapCaja* caja)
{
    if (!GetTablasParaElegir(caja).textos.isEmpty())
        return nullptr;
    // The label has no parent yet, so the caller has to place it or delete it.
    auto* aviso = new QLabel(QCoreApplication::translate(
        "TablasParaElegir",
        "Este proyecto no ve ninguna tabla. Las tablas se crean en un proyecto de datos, que este hereda "
        "en «Proyecto > Propiedades del proyecto», «Herencia»."));
    aviso->setWordWrap(true);
    return aviso;
}

void EligeTabla(QComboBox* combo, const ZCIdentificadorRef& id)
{
    // Without a match the current entry stays as it was.
    for (int i = 0; i < combo->count(); ++i) {
        if (combo->itemData(i).value<ZCIdentificadorRef>() == id) {
            combo->setCurrentIndex(i);
            return;
        }
    }
}

ZCIdentificadorRef GetTablaElegida(const QComboBox* combo) { return combo->currentData().value<ZCIdentificadorRef>(); }
