#include "clientgui/forms/MaestroDeCampo.h"
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZItemRegisterPattern.h"
#include "clientgui/forms/widgets/ZTreeItem.h"
#include "clientgui/forms/widgets/ZTreeWidget.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/script/ZRegister.h"

// Trees that scripts fill: the form adds, edits and deletes the records that they show.

const TipoDeControl tipoArbol = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* arbol = new ZTreeWidget(&f);
        const char* const conexiones[][2] = {
            {SIGNAL(currentItemChanged(QTreeWidgetItem*, QTreeWidgetItem*)),
             SLOT(onTreeWidgetCurrentItemChanged(QTreeWidgetItem*, QTreeWidgetItem*))},
            {SIGNAL(itemActivated(QTreeWidgetItem*, int)), SLOT(onTreeWidgetItemActivated(QTreeWidgetItem*, int))},
            {SIGNAL(itemClicked(QTreeWidgetItem*, int)), SLOT(onTreeWidgetItemClicked(QTreeWidgetItem*, int))},
            {SIGNAL(itemDoubleClicked(QTreeWidgetItem*, int)),
             SLOT(onTreeWidgetItemDoubleClicked(QTreeWidgetItem*, int))},
            {SIGNAL(signalFormularioAlta(QTreeWidgetItem*, int, ZItemRegisterPattern*)),
             SLOT(onTreeWidgetItemAlta(QTreeWidgetItem*, int, ZItemRegisterPattern*))},
            {SIGNAL(signalFormularioBaja(QTreeWidgetItem*, int)), SLOT(onTreeWidgetItemBaja(QTreeWidgetItem*, int))},
            {SIGNAL(signalFormularioModificacion(QTreeWidgetItem*, int)),
             SLOT(onTreeWidgetItemActivated(QTreeWidgetItem*, int))},
        };
        for (const auto& conexion : conexiones)
            QObject::connect(arbol, conexion[0], &f, conexion[1]);
        return arbol;
    },
};

void ZCPVControlFormulario::AvisaArbol(EMISignalEventoConnect signal)
{
    if (auto* arbol = m_llenando ? nullptr : qobject_cast<QWidget*>(sender()))
        emit signalPVC(signal, arbol);
}

void ZCPVControlFormulario::onTreeWidgetCurrentItemChanged(QTreeWidgetItem*, QTreeWidgetItem*)
{
    AvisaArbol(sgItemCambio);
}
void ZCPVControlFormulario::onTreeWidgetItemClicked(QTreeWidgetItem*, int) { AvisaArbol(sgItemSimpleClick); }
void ZCPVControlFormulario::onTreeWidgetItemDoubleClicked(QTreeWidgetItem*, int) { AvisaArbol(sgItemDobleClick); }

void ZCPVControlFormulario::AbreFichaDelArbol(ZItemRegisterPattern& patron, const ZCMapObjeto* formulario,
                                              const std::function<bool(ZCFicha&)>& prepara,
                                              const std::function<void(ZRegister&, bool eliminada)>& acepta)
{
    if (!formulario || !patron.GetTabla())
        return;
    const std::unique_ptr<ZCProcesadorFicha> procesador(
        m_procesador->CrearProcesadorFicha(patron.GetTabla()->GetFullID()));
    bool preparada = false;
    Puerta([&] { preparada = prepara(*procesador->GetFicha()); });
    bool eliminada = false;
    if (!preparada || !AceptaFichaEnDialogo(*this, *procesador, formulario, &eliminada))
        return;
    ZRegister registro(procesador.get());
    acepta(registro, eliminada);
    FichaToControles();
}

void ZCPVControlFormulario::AbreItemDelArbol(QPointer<ZTreeItemRegister> item, const ZCMapObjeto* formulario)
{
    const zdir dir = item->GetDir();
    if (!dir)
        return;
    AbreFichaDelArbol(
        *item->GetPatron(), formulario, [dir](ZCFicha& ficha) { return ficha.Leer(dir); },
        [&item](ZRegister& registro, bool eliminada) {
            // It may have gone while its form was open.
            if (item && eliminada)
                delete item->GetItem();
            else if (item)
                item->populate(registro);
        });
}

void ZCPVControlFormulario::onTreeWidgetItemActivated(QTreeWidgetItem* pItem, int)
{
    const QPointer<ZTreeItemRegister> item(ZTreeWidgetItem_Private::DeFicha(pItem));
    AvisaArbol(sgItemActivado);
    if (!m_llenando && item && item->GetPatron())
        AbreItemDelArbol(item, item->GetPatron()->GetFormularioEdicion());
}

void ZCPVControlFormulario::onTreeWidgetItemBaja(QTreeWidgetItem* pItem, int)
{
    ZTreeItemRegister* item = ZTreeWidgetItem_Private::DeFicha(pItem);
    if (!m_llenando && item && item->GetPatron())
        AbreItemDelArbol(item, item->GetPatron()->GetFormularioBaja());
}

void ZCPVControlFormulario::onTreeWidgetItemAlta(QTreeWidgetItem* pItem, int, ZItemRegisterPattern* pZItemPattern)
{
    const QPointer<ZTreeWidget> arbol(qobject_cast<ZTreeWidget*>(pItem ? pItem->treeWidget() : sender()));
    if (m_llenando || !arbol)
        return;
    // Below the item or, without a pattern, beside it.
    const ZTreeItemRegister* hermano = pZItemPattern ? nullptr : ZTreeWidgetItem_Private::DeFicha(pItem);
    ZItemRegisterPattern* patron = hermano ? hermano->GetPatron() : pZItemPattern;
    if (!patron)
        return;
    const QPointer<ZTreeItem> padre(ZTreeWidgetItem_Private::De(hermano ? pItem->parent() : pItem));
    const bool arriba = !padre;
    const QPointer<ZItemRegisterPattern> sigue(patron);
    AbreFichaDelArbol(
        *patron, patron->GetFormularioAlta(),
        [&](ZCFicha& ficha) {
            ficha.InitContenidos();
            const auto* deFicha = qobject_cast<ZTreeItemRegister*>(padre);
            const ZCMapObjeto* tabla = deFicha && deFicha->GetPatron() ? deFicha->GetPatron()->GetTabla() : nullptr;
            if (!tabla || !deFicha->GetDir())
                return true;
            const std::unique_ptr<ZCProcesadorFicha> maestro(m_procesador->CrearProcesadorFicha(tabla->GetFullID()));
            if (maestro->GetFicha()->Leer(deFicha->GetDir()))
                ficha.InducirMaestro(maestro->GetFicha());
            return true;
        },
        [&](ZRegister& registro, bool eliminada) {
            if (eliminada || !registro.GetDir() || !sigue)
                return;
            if (padre)
                padre->addChildRegister(&registro, sigue);
            else if (arriba && arbol)
                arbol->addTopLevelItemRegister(&registro, sigue);
        });
}
