/*
 * Takes one record at a time through opening, writing, and storing or dropping. Emite asks the
 * view's listeners about starting, accepting and cancelling, and they may refuse. They may also
 * delete the model, hence the QPointer called vive, tested before members are touched again.
 * m_ocupada keeps submit() and revert() from entering each other while listeners run, and Suelta
 * ends an edit both in the base class and in m_edicion.
 */
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/alternative/ZCRejillaProModel.h"
#include "clientgui/lists/EdicionFicha.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Rejilla.h"

#include <QAbstractItemView>

// The record under edit.

namespace {

/// While it lives, no editor opens by itself in the table of a view.
class SinEditores
{
public:
    explicit SinEditores(ZCPVControlRejilla* vista)
        : m_tabla(vista ? qobject_cast<QAbstractItemView*>(vista->GetWidgetMain()) : nullptr)
    {
        if (m_tabla) {
            m_antes = m_tabla->editTriggers();
            m_tabla->setEditTriggers(QAbstractItemView::NoEditTriggers);
        }
    }
    ~SinEditores()
    {
        // The QPointer is null if the table was deleted in the meantime, or if there was no item
        // view to begin with.
        if (m_tabla)
            m_tabla->setEditTriggers(m_antes);
    }
    Q_DISABLE_COPY(SinEditores)

private:
    QPointer<QAbstractItemView> m_tabla;
    QAbstractItemView::EditTriggers m_antes;
};

} // namespace

ZCRejillaProModel::EEstadoEdicion ZCRejillaProModel::GetEstadoEdicion() const
{
    return !m_edicion || !m_edicion->GetFicha() ? SinEdicion : m_edicion->EsNueva() ? Agregando : Modificando;
}

unsigned int ZCRejillaProModel::GetTransaccionEnCurso() const { return m_vista ? m_vista->GetTransaccionEnCurso() : 0; }

bool ZCRejillaProModel::Emite(int signal)
{
    // Stays true when no listener answers. Listeners write through its address, so they have to
    // run before emit returns.
    bool acepta = true;
    const QPointer<ZCRejillaProModel> vive(this);
    if (m_vista)
        emit m_vista->signalPVC(EMISignalEventoConnect(signal), m_vista->GetWidgetMain(), &acepta);
    // vive comes first, since m_vista may not be read after a deletion. Without a view the answer
    // is no.
    return vive && acepta && m_vista;
}

ZCClientFicha* ZCRejillaProModel::GetFichaEdicion(const QModelIndex& indice) const
{
    return indice.isValid() && indice.row() == GetFilaEnEdicion() ? m_edicion->GetFicha() : nullptr;
}

ZCClientFicha* ZCRejillaProModel::ModificaFicha(const QModelIndex& indice)
{
    if (ZCClientFicha* ficha = GetFichaEdicion(indice))
        return ficha;
    const QPointer<ZCRejillaProModel> vive(this);
    // Read before submit(), which can change the rows; the record is then opened by this dir and
    // not by its row.
    const zdir dir = GetDir(indice.row());
    if (!m_edicion || !dir)
        return nullptr;
    submit();
    if (!vive || GetEstadoEdicion() != SinEdicion || !m_edicion->Abre(dir))
        return nullptr;
    const bool acepta = Emite(sgEdicionIniciada);
    if (!vive)
        return nullptr;
    if (!acepta) {
        // SetFichaEnEdicion has not been called yet, so m_edicion alone has something to let go.
        m_edicion->Suelta();
        return nullptr;
    }
    SetFichaEnEdicion(m_edicion->GetFicha());
    return m_edicion->GetFicha();
}

bool ZCRejillaProModel::AddNuevaFicha()
{
    const QPointer<ZCRejillaProModel> vive(this);
    if (!m_edicion || !EsEditableRejilla(m_mapaRejilla) || GetEstadoEdicion() == Agregando)
        return false;
    submit();
    if (!vive || GetEstadoEdicion() != SinEdicion || !m_edicion->AbreNueva())
        return false;
    const bool acepta = Emite(sgEdicionIniciada);
    if (!vive)
        return false;
    if (acepta)
        SetFichaEnEdicion(m_edicion->GetFicha(), true);
    else
        m_edicion->Suelta();
    return acepta;
}

void ZCRejillaProModel::Suelta()
{
    const SinEditores quieta(m_vista);
    // The base class forgets the record before m_edicion lets go of it, so it is not left pointing
    // at a released one.
    SetFichaEnEdicion(nullptr);
    m_edicion->Suelta();
}

void ZCRejillaProModel::RemoveNuevaFicha()
{
    if (GetEstadoEdicion() == Agregando)
        Suelta();
}

bool ZCRejillaProModel::submit()
{
    if (m_ocupada)
        return false;
    if (GetEstadoEdicion() == SinEdicion)
        return true;
    const QPointer<ZCRejillaProModel> vive(this);
    const bool nueva = m_edicion->EsNueva();
    // An untouched new row is dropped without asking the listeners, and false tells that nothing
    // was stored.
    if (nueva && !m_edicion->HaCambiado()) {
        Suelta();
        return false;
    }
    m_ocupada = true;
    bool guardada = false;
    {
        const SinEditores quieta(m_vista);
        guardada = Emite(sgEdicionAceptada) && vive && m_edicion->Guarda();
    }
    if (!vive)
        return false;
    m_ocupada = false;
    if (!guardada)
        return false;
    // Needs the dir of the stored record, so it comes before Suelta lets that record go.
    if (nueva)
        NuevaGuardada(m_edicion->GetFicha()->GetDir());
    Suelta();
    // The sums may have changed.
    m_lista->ResetThreadLectorFichas();
    m_lista->StartThreadLectorFichas();
    return true;
}

void ZCRejillaProModel::revert()
{
    if (m_ocupada || GetEstadoEdicion() == SinEdicion)
        return;
    const QPointer<ZCRejillaProModel> vive(this);
    m_ocupada = true;
    const bool acepta = Emite(sgEdicionCancelada);
    if (!vive)
        return;
    m_ocupada = false;
    if (acepta)
        Suelta();
}

bool ZCRejillaProModel::setData(const QModelIndex& indice, const QVariant& valor, int rol)
{
    // With row 3 under edit, writing to row 5 first submits row 3 and then opens row 5; if either
    // fails, nothing is written.
    return rol == Qt::EditRole && ModificaFicha(indice) && ZCRejillaModel::setData(indice, valor, rol);
}

bool ZCRejillaProModel::EliminaFicha(const QModelIndex& indice)
{
    if (!indice.isValid())
        return false;
    if (GetEstadoEdicion() != Agregando)
        return EliminaFichaAt(indice.row());
    revert();
    return GetEstadoEdicion() == SinEdicion;
}

bool ZCRejillaProModel::EliminaFichaAt(int fila)
{
    const QPointer<ZCRejillaProModel> vive(this);
    const zdir dir = GetDir(fila);
    submit();
    if (!vive || !m_edicion || !dir || GetEstadoEdicion() != SinEdicion)
        return false;
    ZCClientFicha ficha(m_lista->GetClientFicha()->GetSucursal(), m_lista->GetClientFicha()->GetIDTabla());
    bool leida = false;
    Puerta([&] { leida = ficha.Leer(dir); });
    if (!leida)
        return false;
    TransaccionVista transaccion(*m_vista);
    // The steps run in order and the first to fail skips the rest; the transaction is then asked
    // for the reason.
    if (!transaccion.Empieza(tr("Baja ficha %1: %2").arg(ficha.GetTabla()->GetNombre()).arg(dir)) ||
        !transaccion.Haz(ficha, [&](unsigned int trn) { return ficha.Eliminar(trn); }) ||
        transaccion.Confirma() != Confirmacion::Hecha) {
        Rechazo motivo;
        Puerta([&] { motivo = MotivoRechazo(transaccion.GetFallo(), ficha); });
        if (!motivo.frase.isEmpty())
            SendMensajeError(motivo.frase);
        return false;
    }
    // Looked up again because the row may have moved since the call. Below 0 the record has
    // already left the list, and the deletion still counts.
    const int ahora = m_lista->GetTabladir().LocalizarDir(dir);
    if (ahora >= 0)
        RemoveAt(ahora);
    return true;
}
