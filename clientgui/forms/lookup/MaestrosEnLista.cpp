#include "clientgui/forms/lookup/MaestrosEnLista.h"

#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TablaEstructura.h"
#include "core/values/Lectura.h"

#include <QHash>

/// In the order of the field, which has an index of all records in most tables. What the list has, when they cannot be
/// read: every open form that shows it would lose its choice.
static ZCTabladir TodosLosMaestros(const ZCProcesadorListaClient& otra, const ZCIdentificadorPrimario& visible,
                                   const QByteArray& padre)
{
    const Lectura lectura;
    // A list of its own does the reading and sorting, so `otra` still has its old rows to fall
    // back on if the reading fails.
    ZCProcesadorListaClient lista(
        new ZCClientFicha(otra.GetClientFicha()->GetSucursal(), otra.GetClientFicha()->GetIDTabla()));
    ZCClientFicha* ficha = lista.GetClientFicha();
    ZCTabladir todos;
    if (!padre.isEmpty()) {
        // Found through the index of codes, so the rows come in that order and still have to be
        // sorted by the visible field below.
        ficha->BusTdParte(GetIndiceCodigo(ficha->GetTabla())->GetIdentificador(), padre, todos);
    } else if (const ZCMapObjeto* indice = GetIndiceCompletoDelCampo(ficha->GetTabla(), visible)) {
        // Every key begins with an empty one, so this gives the whole index, already in the order
        // of the field. That is why this branch returns without sorting.
        ficha->BusTdParte(indice->GetIdentificador(), QByteArray(), todos);
        return lectura.Completa() ? todos : otra.GetTabladir();
    } else {
        ficha->GetSucursal()->BusAll(ficha->GetIDTabla(), todos);
    }
    lista.SetTabladir(todos);
    lista.Ordenar(visible.GetTexto(), false, nullptr);
    return lectura.Completa() ? lista.GetTabladir() : otra.GetTabladir();
}

static void Trae(ZCListProModel& modelo, const QByteArray& padre)
{
    modelo.SetTabladir(TodosLosMaestros(*modelo.GetProcesador(), modelo.GetCampo(), padre));
}

QByteArray GetPadreElegido(ZCFicha& ficha, const ZCIdentificadorPrimario& enlace, const ZCMapObjeto* objeto)
{
    const int i = ficha.GetRegistro() ? ficha.GetRegistro()->GetDiseno().PosicionCampo(enlace) : -1;
    if (i < 0)
        return {};
    const auto padres = ZBoundFieldEdit::PadresElegidos(ficha, i, objeto);
    if (!padres.aMano)
        return {};
    const ZCDisenoTabla::Puntero diseno = ficha.GetFichaMaestro(enlace)->GetRegistro()->GetPunteroDiseno();
    int bytes = 0;
    // Adds up the lengths of the parent fields that count. With `aMano` 2 and fields of 2 and 3
    // bytes, `bytes` is 5, and the first 5 bytes of the master's key are what the codes must begin
    // with.
    for (int n = 0; n < padres.aMano; ++n)
        bytes += diseno->GetCampo(padres.campos.at(n)).longitud;
    return ZCFicha::GetClaveDelMaestro(*ficha.GetRegistro(), i, diseno).left(bytes);
}

std::shared_ptr<ZCListProModel> MaestrosEnLista::GetModelo(ZCFicha& ficha, const QByteArray& padre) const
{
    const auto* maestro = qobject_cast<ZCClientFicha*>(ficha.GetFichaMaestro(m_enlace));
    if (!maestro || !maestro->GetRegistro())
        return nullptr;
    ZCIdentificadorPrimario visible = m_visible;
    if (visible.IsEmpty()) {
        const ZCMapObjeto* nombre = GetCampoNombre(maestro->GetTabla());
        const ZCMapObjeto* campo = nombre ? nombre : GetCampoCodigo(maestro->GetTabla());
        visible = campo ? campo->GetIdentificador() : visible;
    }
    // Weak pointers, so the table keeps no model alive: it goes with the last widget that holds
    // it, and the next request puts a new one under the same key.
    static QHash<QString, std::weak_ptr<ZCListProModel>> modelos;
    // Whatever changes the rows or their order has to be part of the key. The parent is written in
    // hex because its bytes could contain the separator or be unprintable.
    const QString clave = QString::number(quintptr(maestro->GetSucursal())) + '/' + maestro->GetIDTabla().GetTexto() +
                          '/' + visible.GetTexto() + '/' + QString::fromLatin1(padre.toHex());
    std::shared_ptr<ZCListProModel> modelo = modelos.value(clave).lock();
    if (modelo) {
        Trae(*modelo, padre);
        return modelo;
    }
    auto lista =
        std::make_unique<ZCProcesadorListaClient>(new ZCClientFicha(maestro->GetSucursal(), maestro->GetIDTabla()));
    lista->SetTabladir(TodosLosMaestros(*lista, visible, padre));
    // Without a QObject parent, as the shared pointers alone decide when it is deleted.
    modelo = std::make_shared<ZCListProModel>(nullptr);
    modelo->Init(std::move(lista), visible);
    modelos.insert(clave, modelo);
    return modelo;
}

void MaestrosEnLista::TraeMaestros()
{
    if (m_modelo)
        Trae(*m_modelo, m_padre);
}

// Needs a model, which Muestra makes sure of. A linked record without a row causes one fresh
// reading; if it is still missing, the row stays negative.
int MaestrosEnLista::GetFilaDeMaestro(ZCFicha& ficha)
{
    const ZCFicha* elegido = ficha.TicarMaestro(m_enlace);
    const zdir dir = elegido ? elegido->GetRegistro()->GetDir() : 0;
    if (dir && m_modelo->GetFila(dir) < 0)
        TraeMaestros();
    return m_modelo->GetFila(dir);
}

void MaestrosEnLista::GetFicha(ZCFicha* ficha, int fila)
{
    if (!m_modelo)
        return;
    auto* maestro = qobject_cast<ZCClientFicha*>(ficha->GetFichaMaestro(m_enlace));
    const int i = ficha->GetRegistro()->GetDiseno().PosicionCampo(m_enlace);
    const zdir dir = m_modelo->GetDir(fila);
    // Choosing the record that is already linked stops here, so SetMaestro is not called without a
    // change.
    if (!maestro || i < 0 || maestro->GetDir() == dir)
        return;
    // Read into a record of its own first, so a failed reading leaves the present master as it
    // was. Dir 0 needs no reading and clears the link.
    ZCClientFicha otro(maestro->GetSucursal(), maestro->GetIDTabla());
    if (!dir || otro.Leer(dir))
        ficha->SetMaestro(i, dir ? &otro : nullptr);
}
