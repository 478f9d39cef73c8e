/*
 * Shows the objects of a box as a tree and remembers the one that is chosen. The model finds an
 * object through its owners, from the box downwards, and leaves each step from owner to object to
 * BuscaBajo. The dialog writes the choice into m_recordado, a pointer that lives outside it, when
 * a row is selected, and keeps the last one while none is. So the choice can be found again after
 * the tree has been rebuilt.
 */
#include "devgui/pickers/SelectorObjeto.h"

#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/pickers/NumeroEnNodo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCheckBox>
#include <QFont>
#include <QHBoxLayout>
#include <QHeaderView>

ObjetosDeCajaModel::ObjetosDeCajaModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas << ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador)
                      << ZCMapObjeto::GetNombrePropiedadComun(pcNombre);
}

void ObjetosDeCajaModel::SetCaja(const ZCMapCaja* caja)
{
    beginResetModel();
    m_caja = caja;
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

QModelIndex ObjetosDeCajaModel::GetHijoCon(const QModelIndex& padre, const void* dato) const
{
    // Nodes are compared by address, so dato must be the very pointer that was put into the node.
    for (int fila = 0; fila < rowCount(padre); ++fila)
        if (GetItem(padre)->GetChildAt(fila)->GetData() == dato)
            return index(fila, 0, padre);
    return {};
}

QModelIndex ObjetosDeCajaModel::localizarObjeto(const ZCMapObjeto* objeto) const
{
    if (!objeto)
        return {};
    // For an object B inside A inside a box, the call for B first calls itself for A, whose box is
    // sought below the root. BuscaBajo then goes from the box to A, and from A to B. One invalid
    // step makes the whole result invalid.
    const ZCMapObjeto* padre = objeto->GetObjetoPadre();
    const QModelIndex duenyo = padre ? localizarObjeto(padre) : GetHijoCon(QModelIndex(), objeto->GetCaja());
    return duenyo.isValid() ? BuscaBajo(duenyo, objeto) : QModelIndex();
}

QVariant ObjetosDeCajaModel::GetDatoCaja(const QModelIndex& indice, int rol) const
{
    const auto* caja = static_cast<const ZCMapCaja*>(GetItem(indice)->GetData());
    QString texto;
    // The font goes for the whole row, so it is answered before the second column is turned away.
    if (rol == Qt::FontRole) {
        QFont fuente;
        fuente.setBold(true);
        return fuente;
    }
    if (indice.column() != 0)
        return {};
    if (rol == Qt::DisplayRole) {
        caja->GetNombreAndVersion(texto);
        return texto;
    }
    if (rol != Qt::DecorationRole)
        return {};
    caja->GetNameMimeSourceCajaTipo(texto, 0);
    return GetGestorRecursos()->GetIconoDeRuta(texto);
}

QVariant ObjetosDeCajaModel::GetDatoClase(const QModelIndex& indice, int rol) const
{
    const auto kind = EMITipoMapObjeto(NumeroDe(GetItem(indice)));
    if (indice.column() != 0)
        return {};
    if (rol == Qt::DecorationRole)
        return GetGestorRecursos()->GetIcono(kind);
    if (rol != Qt::DisplayRole)
        return {};
    QString plural;
    ZCMapObjeto::GetMapInfoNombrePlural(kind, plural);
    return plural;
}

QVariant ObjetosDeCajaModel::GetDatoObjeto(const ZCMapObjeto* objeto, int columna, int rol)
{
    if (rol == Qt::DisplayRole)
        return columna == 0 ? objeto->GetIdentificador().GetTexto() : objeto->GetNombre();
    return rol == Qt::DecorationRole && columna == 0 ? QVariant(GetGestorRecursos()->GetIcono(objeto->GetTipo()))
                                                     : QVariant();
}

SelectorObjeto::SelectorObjeto(const QString& titulo, ObjetosDeCajaModel* modelo, const ZCMapCaja* caja,
                               QPointer<ZCMapObjeto>& recordado, QWidget* parent)
    : SelectorArbol(titulo, QStringLiteral("DlgSelectMO"), parent), m_objetos(modelo), m_recordado(recordado),
      m_conTipo(new QCheckBox(tr("Añadir tipo de objeto"), this))
{
    // From here on the model is a child of the dialog and is deleted with it.
    modelo->setParent(this);
    modelo->SetCaja(caja);
    PonModelo(modelo);
    m_arbol->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    m_pLayoutBotones->insertWidget(0, m_conTipo);
    m_conTipo->hide();
    resize(sizeHint() * 2);
    // PonModelo has already called CambiaElegido with nothing selected, which left m_recordado as
    // it was.
    Elige(m_objetos->localizarObjeto(m_recordado));
    // Plural links are made anew after changes of tables: the tree must not keep the old ones.
    connect(GetEstibador(), &ZCMapEstibador::signalHistoricosDerivados, this, [this, caja] {
        // The reset empties the selection but not m_recordado, so the object can be sought among
        // the new nodes. If it has been deleted meanwhile, the QPointer is null and nothing is
        // selected.
        m_objetos->SetCaja(caja);
        m_arbol->expandToDepth(0);
        Elige(m_objetos->localizarObjeto(m_recordado));
    });
}

void SelectorObjeto::SetMapObjetoSelect(const ZCMapObjeto* objeto)
{
    Elige(m_objetos->localizarObjeto(objeto));
    // Comes after Elige, whose selection may itself write m_recordado through CambiaElegido. So
    // objeto is kept even when the tree does not show it.
    m_recordado = const_cast<ZCMapObjeto*>(objeto);
}

bool SelectorObjeto::SePuedeElegir(const QModelIndex& indice) const { return m_objetos->GetObjeto(indice); }

void SelectorObjeto::CambiaElegido()
{
    const QModelIndex elegido = GetElegido();
    // A selected row without an object makes it null; no selected row leaves it alone.
    if (elegido.isValid())
        m_recordado = m_objetos->GetObjeto(elegido);
}

void SelectorObjeto::ShowTipoMapObjeto() { m_conTipo->show(); }
bool SelectorObjeto::CheckedTipoMapObjeto() const { return m_conTipo->isChecked(); }
void SelectorObjeto::setCheckedTipoMapObjeto(bool marcado) { m_conTipo->setChecked(marcado); }

#include "moc_SelectorObjeto.cpp"
