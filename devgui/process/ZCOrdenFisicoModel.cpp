#include "devgui/process/ZCOrdenFisicoModel.h"

#include "core/kinds/ParteIndice.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/editors/Edicion.h"
#include "devgui/process/FilaInstruccion.h"

#include <algorithm>

ZCOrdenFisicoModel::ZCOrdenFisicoModel(QObject* parent) : ZCModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre)};
}

void ZCOrdenFisicoModel::SetMapObjeto(ZCMapObjeto* dueno, EMITipoMapObjeto kind)
{
    beginResetModel();
    m_dueno = dueno;
    m_kind = dueno ? kind : moNinguno;
    endResetModel();
}

const QList<ZCMapObjeto*>* ZCOrdenFisicoModel::GetSublista() const
{
    return m_dueno ? m_dueno->GetSublista(m_kind) : nullptr;
}

ZCMapObjeto* ZCOrdenFisicoModel::GetSubobjeto(const QModelIndex& index) const
{
    return m_dueno && index.isValid() ? m_dueno->GetObjetoEn(m_kind, index.row()) : nullptr;
}

QModelIndex ZCOrdenFisicoModel::GetIndex(const ZCMapObjeto* objeto) const
{
    if (!m_dueno || !objeto || objeto->GetObjetoPadre() != m_dueno || objeto->GetTipo() != m_kind)
        return QModelIndex();
    int fila = m_dueno->LocalizaObjeto(objeto);
    if (!GetSublista()) {
        const ZCSubcaja* subcaja = m_dueno->GetSubcaja(m_kind);
        const auto it = subcaja->find(objeto->GetIdentificador());
        fila = it == subcaja->end() ? -1 : int(std::distance(subcaja->begin(), it));
    }
    return index(fila, 0);
}

int ZCOrdenFisicoModel::rowCount(const QModelIndex& parent) const
{
    return m_dueno && !parent.isValid() ? m_dueno->GetNumeroObjetos(m_kind) : 0;
}

QVariant ZCOrdenFisicoModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* objeto = role == Qt::DisplayRole ? GetSubobjeto(index) : nullptr;
    if (!objeto || index.column() > 1)
        return QVariant();
    if (index.column() == 0)
        return objeto->GetIdentificador().GetTexto();
    return m_kind == moInstruccion ? GetTextoFila(objeto) : objeto->GetNombre();
}

// The fields through which an index makes plural links: those of its leading parts.
template<class F>
static QList<const ZCMapObjeto*> CamposEnlazados(const QList<ZCMapObjeto*>& partes, F enlaza)
{
    QList<const ZCMapObjeto*> campos;
    for (const ZCMapObjeto* parte : partes) {
        if (!enlaza(parte))
            break;
        campos.append(GetMapCampoParte(parte));
    }
    return campos;
}

void ZCOrdenFisicoModel::DesplazaSubobjetosEnLista(const QList<QModelIndex>& indices, int desplazamiento,
                                                   QItemSelection& seleccion)
{
    if (!GetSublista() || desplazamiento == 0 || !SePuedeEditar(m_dueno, true))
        return;
    const auto enlazaba = [](const ZCMapObjeto* parte) { return parte->GetEnlaceHistorico(); };
    const bool sonPartes = m_kind == moParteIndice;
    const QList<const ZCMapObjeto*> antes =
        sonPartes ? CamposEnlazados(*GetSublista(), enlazaba) : QList<const ZCMapObjeto*>();

    QList<int> filas;
    for (const QModelIndex& index : indices)
        if (index.isValid() && !filas.contains(index.row()))
            filas.append(index.row());
    // Whoever goes first makes room for the next.
    std::sort(filas.begin(), filas.end(),
              [desplazamiento](int a, int b) { return desplazamiento < 0 ? a < b : b < a; });
    QList<ZCMapObjeto*> movidos;
    for (int fila : qAsConst(filas))
        if (fila + desplazamiento >= 0 && fila + desplazamiento < rowCount())
            movidos.append(GetSublista()->at(fila));
    if (movidos.isEmpty())
        return;
    {
        const Anuncio anuncio = Anuncio::Orden(m_dueno, this);
        beginResetModel();
        for (const ZCMapObjeto* objeto : qAsConst(movidos)) {
            const int fila = m_dueno->LocalizaObjeto(objeto);
            m_dueno->MoverObjeto(m_kind, fila, fila + desplazamiento);
        }
        endResetModel();
    }
    for (const ZCMapObjeto* objeto : qAsConst(movidos)) {
        const QModelIndex index = GetIndex(objeto);
        if (index.isValid())
            seleccion.select(index, index.sibling(index.row(), columnCount() - 1));
    }
    if (sonPartes && GetSublista() && CamposEnlazados(*GetSublista(), AfectaMapHistorico) != antes)
        if (ZCMapCaja* caja = m_dueno->GetCaja())
            emit caja->signalMapHistoricoAfectado();
}

bool ZCOrdenFisicoModel::DeleteSubobjetosEnLista(const QList<QModelIndex>& indices)
{
    QList<QPointer<ZCMapObjeto>> objetos;
    for (const QModelIndex& index : indices) {
        ZCMapObjeto* objeto = GetSubobjeto(index);
        // What the system made would come back by itself.
        if (objeto && !objeto->EsObjetoAuto() && !objetos.contains(objeto))
            objetos.append(objeto);
    }
    if (objetos.isEmpty() || !SePuedeEditar(m_dueno, true))
        return false;
    bool borrado = false;
    for (const QPointer<ZCMapObjeto>& objeto : qAsConst(objetos)) {
        if (!objeto || !m_dueno)
            continue;
        const Anuncio anuncio = Anuncio::Borrado(objeto, this);
        const int fila = GetIndex(objeto).row();
        const int quedan = rowCount() - 1;
        beginRemoveRows(QModelIndex(), fila, fila);
        borrado |= m_dueno->DeleteObjeto(objeto);
        endRemoveRows();
        if (rowCount() != quedan) // the kind has refused, or others went along
            SetMapObjeto(m_dueno, m_kind);
    }
    return borrado;
}

void ZCOrdenFisicoModel::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void*, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3);
    if (!m_dueno)
        return;
    switch (code) {
    case NotificacionModificado: {
        const QModelIndex index = GetIndex(aviso.objeto);
        if (index.isValid())
            emit dataChanged(index, index.sibling(index.row(), columnCount() - 1));
        break;
    }
    case NotificacionPreBorrar:
        if (aviso.objeto && (m_dueno == aviso.objeto || m_dueno->EsDescendienteDe(aviso.objeto)))
            SetMapObjeto(nullptr, moNinguno);
        break;
    case NotificacionInsertado:
        if (aviso.objeto && aviso.objeto->GetObjetoPadre() == m_dueno)
            SetMapObjeto(m_dueno, m_kind);
        break;
    case NotificacionBorrado:
    case NotificacionOrdenFisico:
    case NotificacionRecargaObjeto: SetMapObjeto(m_dueno, m_kind); break;
    }
}

#include "moc_ZCOrdenFisicoModel.cpp"
