/*
 * Feeds a grid view from the records of a list processor and carries out the changes to that list.
 * Init gives the model the processor and the view that the rest works on. Changes go through
 * CambiaLista, which stores the row under edit, applies the change and reloads; RemoveAt makes the
 * same check but announces a single row. data() sends pictures and texts to different roles, and
 * without m_edicion flags() leaves no cell editable.
 */
#include "clientgui/grids/alternative/ZCRejillaProModel.h"

#include "basegui/app/ZCMainWindow.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapObjDeTabla.h"

// The list and what its cells show.

ZCRejillaProModel::ZCRejillaProModel(QObject* padre) : ZCRejillaModel(padre) {}

ZCRejillaProModel::~ZCRejillaProModel()
{
    // m_procesadorVive turns null if the processor was deleted elsewhere, so nothing is released
    // twice; one that the view still holds is left to it.
    if (m_procesadorVive && (!m_vista || m_vista->GetLista() != m_lista))
        LiberaProcesador(m_procesadorVive);
}

bool ZCRejillaProModel::Init(ZCProcesadorListaClient* procesador, ZCPVControlRejilla* vista)
{
    // With an empty change this only stores the row under edit and reloads. If that is refused,
    // the old processor, view and edit stay as they were.
    if (!CambiaLista([] {}))
        return false;
    // Compared with the old view, so this comes before m_vista is replaced. Calling Init again
    // with the same processor must not release it.
    if (m_procesadorVive && m_lista != procesador && (!m_vista || m_vista->GetLista() != m_lista))
        LiberaProcesador(m_procesadorVive);
    m_vista = vista;
    m_lista = procesador;
    m_procesadorVive = procesador;
    // Records are written in the view's transaction: without a view that works there is no editing.
    m_edicion = vista && vista->GetLista() ? std::make_unique<EdicionFicha>(*vista) : nullptr;
    SetProcesador(procesador);
    return true;
}

bool ZCRejillaProModel::Init(const ZCMapObjeto* rejilla, ZCMainSucursalRun* sucursal, const ZCTabladir& lista,
                             ZCPVControlRejilla* vista)
{
    QString caja;
    ZCIdentificadorPrimario tabla;
    GetIdTablaAsociada(rejilla).Partir(caja, tabla);
    // qobject_cast gives null for a null or differently typed branch, so Init fails here before a
    // processor has been created.
    auto* datos = sucursal ? qobject_cast<ZCMainSucursalRunData*>(sucursal->GetRaiz()->GetSucursalHija(caja)) : nullptr;
    if (!datos)
        return false;
    auto* procesador = new ZCProcesadorListaClient(datos, tabla);
    procesador->SetTabladir(lista);
    procesador->InitObjetoMain(rejilla);
    return Init(procesador, vista);
}

bool ZCRejillaProModel::CambiaLista(const std::function<void()>& cambio)
{
    // submit() also returns false after dropping an untouched new row, so the state decides and
    // not its result: that row is gone, the state is SinEdicion and the change goes ahead.
    submit();
    if (GetEstadoEdicion() != SinEdicion)
        return false;
    cambio();
    if (m_lista)
        Recarga();
    return true;
}

bool ZCRejillaProModel::SetTabladir(const ZCTabladir& lista)
{
    return m_lista && CambiaLista([&] { m_lista->SetTabladir(lista); });
}

bool ZCRejillaProModel::AddTabladir(const ZCTabladir& lista)
{
    return m_lista && CambiaLista([&] { m_lista->Anadir(lista, false); });
}

bool ZCRejillaProModel::RemoveTabladir(const ZCTabladir& lista)
{
    return m_lista && CambiaLista([&] { m_lista->Quitar(lista); });
}

bool ZCRejillaProModel::cruzarTabladir(const ZCTabladir& lista)
{
    return m_lista && CambiaLista([&] { m_lista->Cruzar(lista); });
}

int ZCRejillaProModel::AddDir(zdir dir)
{
    int fila = -1;
    // -1 also comes back without a list or when the row under edit cannot be stored. A record
    // already listed is turned away before submit(), which leaves an open edit alone.
    if (m_lista && !m_lista->GetTabladir().Contiene(dir))
        CambiaLista([&] { fila = m_lista->AddDir(dir); });
    return fila;
}

bool ZCRejillaProModel::RemoveAt(int fila)
{
    submit();
    if (GetEstadoEdicion() != SinEdicion || !GetDir(fila))
        return false;
    // The removal has to stay between the begin and end calls, so that the view's persistent
    // indexes follow it without a reload.
    beginRemoveRows({}, fila, fila);
    m_lista->RemoveDirAt(unsigned(fila), 1);
    endRemoveRows();
    return true;
}

void ZCRejillaProModel::sort(int columna, Qt::SortOrder orden)
{
    const ZCMapObjeto* objeto = m_lista ? GetObjetoColumna(columna) : nullptr;
    if (!objeto)
        return;
    CambiaLista([&] {
        // Inverted only after Ordenar reports success, so a sort that failed is not turned round.
        if (m_lista->Ordenar(GetContenidoCuerpoColumna(objeto), true, GetMainWindow()) && orden == Qt::DescendingOrder)
            m_lista->InvertirOrden();
    });
}

ZCProcesadorListaClient* ZCRejillaProModel::onPartir(unsigned int fila)
{
    ZCTabladir resto;
    if (!m_lista || !CambiaLista([&] { resto = m_lista->Partir(fila); }))
        return nullptr;
    auto* otro =
        new ZCProcesadorListaClient(m_lista->GetClientFicha()->GetSucursal(), m_lista->GetClientFicha()->GetIDTabla());
    otro->SetTabladir(resto);
    return otro;
}

ZCProcesadorListaClient* ZCRejillaProModel::onPartir(const QModelIndex& indice)
{
    return indice.isValid() ? onPartir(unsigned(indice.row())) : nullptr;
}

static bool EsDibujo(const QVariant& valor)
{
    return valor.type() == QVariant::Image || valor.type() == QVariant::Icon;
}

QVariant ZCRejillaProModel::data(const QModelIndex& indice, int rol) const
{
    const ContenidoResuelto* contenido = indice.isValid() ? GetContenido(indice.column()) : nullptr;
    if (!contenido)
        return {};
    switch (rol) {
    case Qt::DisplayRole:
    case Qt::ToolTipRole: {
        const QVariant valor = ZCRejillaModel::data(indice, rol);
        return EsDibujo(valor) ? QString() : valor;
    }
    case Qt::DecorationRole: {
        // The cell with an open editor shows no picture. An unset m_celda is invalid and so never
        // equals the valid index here.
        if (indice == m_celda)
            return {};
        // Without an icon field the picture, if there is one, is the cell's own value, which the
        // base gives under DisplayRole.
        const bool conIcono = !GetCampoIconoCuerpoColumna(GetObjetoColumna(indice.column())).isEmpty();
        const QVariant valor = ZCRejillaModel::data(indice, conIcono ? Qt::DecorationRole : Qt::DisplayRole);
        return EsDibujo(valor) ? valor : QVariant();
    }
    case Qt::EditRole: {
        // Only fields of the record itself.
        QVariant valor;
        Puerta([&] {
            // A path such as "a" names a field of this record, while "a.b" leads through another
            // one and yields an empty value.
            const bool suyo = !contenido->ruta.isEmpty() && !contenido->ruta.contains(QLatin1Char('.'));
            ZCClientFicha* ficha = suyo ? GetFicha(indice) : nullptr;
            const ZCMapObjeto* campo = ficha ? GetCampoEditado(indice.column()) : nullptr;
            if (!campo)
                return;
            if (GetTipoCampoObjeto(campo) == coDibujo && GetTipoCampo(campo) == tcObjeto) {
                if (ficha->LoadCampoObjeto(campo->GetIdentificador()))
                    valor = ImagenVisible(*ficha->GetRegistro()->GetCampoObjeto(campo->GetIdentificador()));
            } else {
                ficha->GetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador()), valor);
            }
        });
        return valor;
    }
    default: return ZCRejillaModel::data(indice, rol);
    }
}

Qt::ItemFlags ZCRejillaProModel::flags(const QModelIndex& indice) const
{
    if (!indice.isValid())
        return Qt::ItemIsEnabled;
    const Qt::ItemFlags suyas = ZCRejillaModel::flags(indice) | Qt::ItemIsEnabled | Qt::ItemIsSelectable;
    return m_edicion ? suyas : suyas & ~Qt::ItemIsEditable;
}

#include "moc_ZCRejillaProModel.cpp"
