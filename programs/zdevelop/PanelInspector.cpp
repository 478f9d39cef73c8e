/*
 * Builds the property tree of the chosen object and lets a property lead to the objects it names,
 * or have a new one made for it. The view shows a proxy model while the helpers take indexes of
 * the source model, so the slots convert them first. Opening goes through GetNombrados and
 * AbreNombrados; creating goes through CreaNombrado, which makes the object, writes its name into
 * the value cell and opens it. Menu actions hold a FilaPropiedad instead of an index and look the
 * cell up when they need it.
 */
#include "programs/zdevelop/PanelInspector.h"

#include "basegui/models/ZCModelIndexSource.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosDlg.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/pickers/PideLenguaje.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QHeaderView>
#include <QMenu>

namespace {

using ModeloInspector = ZCMapObjetoPropertyModel;

/// The object that a property names, or all those in its formula or list.
QList<const ZCMapObjeto*> GetNombrados(const ModeloInspector* modelo, const QModelIndex& index)
{
    // A property that names one object is answered here; the uses are searched only when it names
    // none by itself.
    if (const ZCMapObjeto* uno = modelo->GetObjetoPropiedad(index))
        return {uno};
    QList<const ZCMapObjeto*> nombrados;
    const int propiedad = modelo->GetPropiedadMapInfo(index);
    // A negative number is a row without a property of its own, and the answer is then an empty
    // list.
    const ZCMapObjeto* objeto = propiedad >= 0 ? modelo->GetMapObjeto(index) : nullptr;
    if (!objeto)
        return nombrados;
    QList<ZCIdentificadorTotalConUsos> usados;
    objeto->GetObjetosQueUsas(usados);
    // The uses are those of the whole object, so they are cut down to this property. If X is used
    // twice by property 7 and once by property 9, row 7 gives X once.
    for (const ZCIdentificadorTotalConUsos& usado : qAsConst(usados))
        for (const ZCInspectorUsoItem& uso : usado.usos)
            if (const ZCMapObjeto* suyo = usado.GetMapObjeto();
                suyo && uso.objeto == objeto && uso.propiedad == propiedad && !nombrados.contains(suyo))
                nombrados.append(suyo);
    return nombrados;
}

void AbreNombrados(ZCMainWindowDevelop& ventana, const QList<const ZCMapObjeto*>& nombrados)
{
    // On an empty list this is null, and nothing is opened below.
    const ZCMapObjeto* elegido = nombrados.value(0);
    if (nombrados.size() > 1) {
        ZCListaMapObjetosDlg dialogo(nombrados, &ventana);
        if (dialogo.exec() != QDialog::Accepted)
            return;
        elegido = dialogo.GetObjeto();
    }
    if (!elegido)
        return;
    ventana.EligeObjeto(const_cast<ZCMapObjeto*>(elegido));
    ventana.Abre(const_cast<ZCMapObjeto*>(elegido));
}

/// A main object beside the one whose property will name it, over the same table.
ZCMapObjeto* NuevoAlLado(const ZCMainWindowDevelop& ventana, const ZCMapObjeto* objeto, int propiedad,
                         EMITipoMapObjeto kind, int lenguaje)
{
    // The project panel makes the object in the box that it shows, so it must be the box of the
    // object that will name it. Otherwise the result is null and CreaNombrado stops.
    auto* panel = ventana.findChild<ZCPanelProyecto*>();
    ZCMapObjeto* nuevo = panel && panel->GetCaja() == objeto->GetCaja() ? panel->NuevoObjeto(kind, lenguaje) : nullptr;
    if (nuevo && nuevo->EsObjetoAsociadoTabla()) {
        ZCIdentificadorRef tabla;
        objeto->GetTablaPropiedad(propiedad, tabla);
        // Declared before the table is set and alive until the block ends, so the change falls
        // within the notice.
        const Anuncio anuncio = Anuncio::Modificacion(nuevo, pcTablaAsociada);
        // The cast rests on EsObjetoAsociadoTabla above. If the property gives no table, the one
        // of the naming object is taken.
        static_cast<ZCMapObjDeTabla*>(nuevo)->SetIdTabla(tabla.IsEmpty() ? GetIdTablaAsociada(objeto) : tabla);
    }
    return nuevo;
}

/// A part of the whole to which the object belongs; an index, of the table that is searched.
ZCMapObjeto* NuevaParte(ZCMainWindowDevelop& ventana, ZCMapObjeto* objeto, EMITipoMapObjeto kind, int lenguaje)
{
    ZCMapObjeto* dueno =
        objeto->GetTipo() == moComponenteBusqueda ? GetTablaAsociada(objeto) : objeto->GetObjetoPrincipal();
    if (!ZCMapObjeto::EsSubObjetoVIP(kind) && SePuedeEditar(dueno))
        ventana.Abre(dueno); // it will show the part, and has to record it
    // Opened before anything is inserted: without a step there is no new part either.
    const PasoEdicion paso(ZCMapObjetoEditView::GetPila(dueno), dueno, ZCUndoCommandMO::cambioCrear, kind);
    if (!paso)
        return nullptr;
    // The notice begins before the insertion and is told the result after it, also when that is
    // null.
    Anuncio anuncio = Anuncio::Insercion(dueno, kind);
    ZCMapObjeto* nueva = dueno->NewObjeto(kind);
    if (nueva && lenguaje > 0)
        SetLenguajeEventoSlot(nueva, lenguaje);
    anuncio.SetNuevo(nueva);
    return nueva;
}

/// The row of a property. It is another one after each notice, and so is the object after an undo.
struct FilaPropiedad
{
    FilaPropiedad(const ModeloInspector* modelo, const QModelIndex& index)
        : camino(modelo->GetMapObjeto(index)), fila(index.row())
    {
    }
    // Finds the object again by its path and then the cell by its row number. It gives an invalid
    // index if the object is gone or the model has no item for it.
    QModelIndex GetCelda(ModeloInspector* modelo, int columna) const
    {
        ZCMapObjeto* objeto = camino.GetObjeto();
        if (objeto && !modelo->GetItemObjeto(objeto)) // what is new is shown at once
            modelo->setMapObjeto(objeto);
        const ZCTreeItem* item = objeto ? modelo->GetItemObjeto(objeto) : nullptr;
        // The properties lie two levels below the item: its first child, and there the row. With
        // fila 4 and columna 1 it is the value of the fifth property.
        return item ? modelo->index(fila, columna, modelo->index(0, 0, modelo->GetIndex(item))) : QModelIndex();
    }

    const CaminoObjeto camino;
    const int fila;
};

void CreaNombrado(ZCMainWindowDevelop& ventana, ModeloInspector* modelo, const FilaPropiedad& fila,
                  EMITipoMapObjeto kind)
{
    const int lenguaje = PideLenguaje(kind, &ventana);
    // A negative answer ends it before anything is made.
    if (lenguaje < 0)
        return;
    // Looked up after the question, since the row may have changed while it was open.
    const QModelIndex index = fila.GetCelda(modelo, 0);
    ZCMapObjeto* objeto = modelo->GetMapObjeto(index);
    const int propiedad = modelo->GetPropiedadMapInfo(index);
    if (!objeto || propiedad < 0)
        return;
    // A reference names a main object by its full identifier; other types name a part by its short
    // one. The same choice decides below what is made and what is stored.
    const bool principal = objeto->ResuelveTipoDeDatoPropiedad(propiedad) == tdReferencia;
    const QPointer<ZCMapObjeto> nuevo = principal ? NuevoAlLado(ventana, objeto, propiedad, kind, lenguaje)
                                                  : NuevaParte(ventana, objeto, kind, lenguaje);
    if (!nuevo)
        return;
    // The cell is asked for once more, because making the object has sent notices.
    modelo->setData(fila.GetCelda(modelo, 1), principal ? QVariant::fromValue(ZCIdentificadorRef(nuevo->GetFullID()))
                                                        : QVariant::fromValue(nuevo->GetIdentificador()));
    // Storing the value may have destroyed the new object, which the QPointer tells.
    if (nuevo)
        AbreNombrados(ventana, {nuevo});
}

void MuestraMenuPropiedad(ZCMainWindowDevelop& ventana, const QTreeView* vista, ModeloInspector* modelo,
                          const QPoint& donde)
{
    const ZCModelIndexSource index(vista->indexAt(donde));
    if (!modelo->esNodoPropiedad(index))
        return;
    // The actions take this and the other locals by reference. That holds because exec returns
    // only after the menu has closed.
    const FilaPropiedad fila(modelo, index);
    QMenu menu;
    const QList<const ZCMapObjeto*> nombrados = GetNombrados(modelo, index);
    if (!nombrados.isEmpty()) {
        const QString cual = nombrados.size() == 1 ? nombrados.first()->GetIdentificador().GetTexto()
                                                   : ZCMainWindowDevelop::tr("uno de %1...").arg(nombrados.size());
        menu.addAction(GetGestorRecursos()->GetIcono(nombrados.first()->GetTipo()),
                       ZCMainWindowDevelop::tr("Abrir %1").arg(cual),
                       [&] { AbreNombrados(ventana, GetNombrados(modelo, fila.GetCelda(modelo, 0))); });
    }
    const EMITipoMapObjeto kind = modelo->CanCreateObjetoPropiedad(index);
    // Column 1 has the value. If it cannot be written, the new object would be left with nothing
    // that names it.
    if (kind != moNinguno && modelo->flags(index.sibling(index.row(), 1)) & Qt::ItemIsEditable) {
        QString nombre;
        ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
        menu.addAction(GetGestorRecursos()->GetIcono(kind), ZCMainWindowDevelop::tr("Crear: %1").arg(nombre),
                       [&] { CreaNombrado(ventana, modelo, fila, kind); });
    }
    if (!menu.isEmpty())
        menu.exec(vista->viewport()->mapToGlobal(donde));
}

} // namespace

QWidget* CreaPanelInspector(ZCMainWindowDevelop& ventana)
{
    auto* vista = new ZCMapObjetoPropertyTreeView(&ventana);
    auto* modelo = new ModeloInspector(vista);
    auto* visibles = new ZCMapObjetoPropertyProxyModel(vista);
    visibles->setSourceModel(modelo);
    vista->setModel(visibles);
    // The header has no sections before the model is set.
    vista->header()->resizeSection(0, 170);
    vista->setContextMenuPolicy(Qt::CustomContextMenu);
    QObject::connect(&ventana, &ZCMainWindowDevelop::objetoElegido, modelo, &ModeloInspector::setMapObjeto);
    QObject::connect(
        vista, &QWidget::customContextMenuRequested, modelo,
        [&ventana, vista, modelo](const QPoint& donde) { MuestraMenuPropiedad(ventana, vista, modelo, donde); });
    QObject::connect(vista, &QTreeView::doubleClicked, modelo, [&ventana, modelo](const QModelIndex& index) {
        const ZCModelIndexSource fuente(index);
        if (!modelo->esNodoPropiedad(fuente))
            return;
        // The name opens what the property names; the other columns only ask whether the object
        // can be edited.
        if (index.column() == 0)
            AbreNombrados(ventana, GetNombrados(modelo, fuente));
        else
            SePuedeEditar(modelo->GetMapObjeto(fuente), true); // who wants to write is told why nothing opens
    });
    return vista;
}
