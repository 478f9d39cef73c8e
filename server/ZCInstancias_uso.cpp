/*
 * Works out which loaded instances a solution's stored boxes would alter, and which sessions stand
 * in the way. GetNuevas reads the boxes, GetCambios compares them with the installed ones, and
 * QuienEstorba turns the affected tables and variables into sessions. RechazaSiEnUso then refuses,
 * while QuienTrabaja only lists. m_mutex is not held while boxes are read or compared.
 */
#include "core/kinds/TablaEnlaces.h"
#include "core/model/CajaLeida.h"
#include "core/records/VersionSiguiente.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/Rechazo.h"
#include "server/ZCInstancias.h"
#include "server/ZCServidor.h"

// Who works with what an installation would change. Everybody else goes on with the version that he has.

template<class Nuevas>
static VersionSiguiente::Cajas GetCajasDatos(const Nuevas& nuevas)
{
    VersionSiguiente::Cajas cajas;
    for (const auto& nueva : nuevas)
        if (nueva.second.caja)
            cajas.insert(nueva.first, nueva.second.caja.get());
    return cajas;
}

// Walks porVer as a worklist: each box read appends those it inherits, so the size is asked again
// on every turn. The check on `nuevas` keeps a box from being read twice and ends a cycle of
// inheritance.
std::map<QString, ZCInstancias::Nueva> ZCInstancias::GetNuevas(const QString& solucion) const
{
    std::map<QString, Nueva> nuevas;
    QSet<QString> instaladas;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        for (const auto& i : m_instaladas)
            instaladas.insert(i.second.instancia->m_idCaja);
    }
    QStringList porVer;
    for (const ZCAlmacenCajas::Caja& caja : m_servidor.cajas.GetCajas(solucion))
        porVer.append(caja.id);
    // From this position on come inherited boxes, skipped if an instance already has them; the
    // solution's own are read even then. With own boxes A and B, and C inherited by A, propias is
    // 2 and C, at index 2, is read only if not installed.
    const int propias = porVer.size();
    for (int i = 0; i < porVer.size(); ++i) {
        const QString id = porVer.at(i);
        const std::optional<ZCAlmacenCajas::Caja> guardada = m_servidor.cajas.BuscaCaja(id);
        if (nuevas.count(id) || (i >= propias && instaladas.contains(id)))
            continue;
        if (!guardada) // a box that inherits what nobody has runs without it, as it does elsewhere
            continue;
        Nueva& nueva = nuevas[id];
        nueva.sitio = guardada->sitio;
        nueva.datos = m_servidor.cajas.Lee(id);
        QByteArray datos;
        Descomprime(nueva.datos, datos);
        QDataStream s(datos);
        if (!nueva.cabecera.LoadBinaryInfoDir(s))
            throw Rechazo{ErrorZatp::errorOperacion};
        // Other kinds keep a null caja, which GetCajasDatos passes over, so they are not compared.
        if (ZCMapCaja::GetTipoCajaFromID(id) == ZCMapCaja::cajaDatos) {
            nueva.caja = CajaLeida(datos, id);
            if (!nueva.caja)
                throw Rechazo{ErrorZatp::errorOperacion};
        }
        porVer += nueva.cabecera.GetIDCajasHeredadas();
    }
    // Waits for the end of the loop, since a link may lead to a table of another box.
    const VersionSiguiente::Cajas cajas = GetCajasDatos(nuevas);
    const VersionSiguiente version(cajas);
    QList<const ZCMapObjeto*> tablas;
    for (const ZCMapCaja* caja : cajas)
        caja->GetObjetos(moTabla, tablas);
    // As the store does when they are loaded.
    DaFormaALosEnlaces(tablas, [&](const ZCIdentificadorRef& id) { return version.GetObjeto(moTabla, id); });
    return nuevas;
}

ZCInstancias::Cambios ZCInstancias::GetCambios(const std::map<QString, Nueva>& nuevas,
                                               const CambiosInstalacion& leidos) const
{
    // A guess that is right moves records, whether their box is another one or not.
    const bool mueve =
        std::any_of(leidos.cbegin(), leidos.cend(), [](const ZCCambioInstalacion& leido) { return leido.aceptado; });
    // Starts with all the new data boxes; those already installed are dropped below. It points
    // into `nuevas`, which must outlive it.
    VersionSiguiente::Cajas siguientes = GetCajasDatos(nuevas);
    std::map<quint32, Instalada> instaladas;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        instaladas = m_instaladas;
    }
    for (const auto& i : instaladas) {
        const auto nueva = nuevas.find(i.second.instancia->m_idCaja);
        // Both must agree: the same build number with another date still counts as a change.
        if (nueva != nuevas.end() && nueva->second.cabecera.GetBuild() == i.second.build &&
            nueva->second.cabecera.GetFechaBuild() == i.second.instancia->m_caja->GetFechaBuild())
            siguientes.remove(nueva->first);
    }
    const QMap<QString, DatosQueCambian> cambian = GetDatosQueCambian(siguientes);
    Cambios cambios;
    for (const auto& i : instaladas) {
        const QString& id = i.second.instancia->m_idCaja;
        // When records move, a data instance whose box is in `nuevas` is affected entirely, even
        // if the box was dropped above as unchanged. Otherwise only differences count, and an
        // instance without any gets no entry.
        if (i.second.deDatos && mueve && nuevas.count(id))
            cambios.emplace(i.first, DatosQueCambian::Todos(*i.second.instancia->m_caja));
        else if (i.second.deDatos && cambian.contains(id))
            cambios.emplace(i.first, cambian.value(id));
    }
    return cambios;
}

// Joins sessions open on an affected instance with those whose transaction touched an affected
// table, index or variable, whatever instance they are on. The same session may come twice.
QList<Sesion> ZCInstancias::QuienEstorba(ZCConexion& conexion, const Cambios& cambios) const
{
    QList<Sesion> quienes;
    for (const Sesion& sesion : m_servidor.sesiones.GetTodas())
        if (cambios.count(sesion->instancia) && !sesion->EstaAbandonada())
            quienes.append(sesion);
    // What an open transaction may have to bring back must still fit its table.
    QSet<quint32> tablas, indices;
    QSet<QString> variables;
    for (const auto& t : m_tablas) {
        const auto suyos = cambios.find(t.second->instancia);
        if (suyos == cambios.end() || !suyos->second.tablas.contains(t.first->GetIdentificador()))
            continue;
        tablas.insert(t.second->id);
        for (const IndiceGuardado& indice : t.second->indices)
            indices.insert(indice.id);
    }
    for (const auto& suyos : cambios)
        for (const ZCIdentificadorPrimario& id : suyos.second.variables) {
            ZCIdentificadorRef variable;
            // Compared as the text of the full reference, so that equal identifiers in two boxes
            // stay apart.
            if (variable.Componer(GetCajaCargada(suyos.first)->GetIdentificador(), id))
                variables.insert(variable.GetTexto());
        }
    // A change's id is an index for keys and a table otherwise, hence separate sets: if table 3
    // changes and has index 7, a key put in 7 matches, but a change to table 7 does not.
    return quienes + m_servidor.transacciones.GetSesiones(conexion, [&](const CambioDeshacible& cambio) {
        switch (cambio.que) {
        case CambioDeshacible::Variable: return variables.contains(cambio.variable);
        case CambioDeshacible::ClavePuesta:
        case CambioDeshacible::ClaveQuitada: return indices.contains(cambio.id);
        default: return tablas.contains(cambio.id);
        }
    });
}

void ZCInstancias::RechazaSiEnUso(const Cambios& cambios) const
{
    // Comes before the question, because QuienEstorba omits abandoned sessions among the open ones
    // but makes no such exception for transactions.
    for (const Sesion& sesion : m_servidor.sesiones.GetTodas())
        if (cambios.count(sesion->instancia))
            m_servidor.sesiones.CierraSiAbandonada(sesion);
    ZCBaseDatos::ConexionLectora lectura(m_servidor.base);
    const QList<Sesion> quienes = QuienEstorba(lectura, cambios);
    if (quienes.isEmpty())
        return;
    // Somebody found through a transaction may be on an instance that does not change; the message
    // then names the first affected one.
    const quint32 suya = quienes.first()->instancia;
    SendMensajeError(
        QCoreApplication::translate("zserver", "No se puede cambiar ni quitar %1 mientras alguien trabaja con ella")
            .arg(GetNombre(cambios.count(suya) ? suya : cambios.begin()->first)),
        ZCGestorMensajes::Aviso);
    throw Rechazo{ErrorZatp::errorInstanciaConEnganches};
}

QString ZCInstancias::GetNombre(quint32 numero) const
{
    const std::shared_ptr<ZCInstancia> instancia = GetInstalada(numero).instancia;
    return instancia ? instancia->m_nombre : QString();
}

QList<ZCEngancheInfo> ZCInstancias::QuienTrabaja(const QString& solucion, const CambiosInstalacion& leidos) const
{
    QList<ZCEngancheInfo> quienes;
    const auto anota = [&](const ZCSesion& sesion, const QDateTime& desde, bool proceso) {
        ZCEngancheInfo info;
        ZUser usuario;
        m_servidor.usuarios.Busca(sesion.usuario, usuario);
        info.m_nTipo = 2;
        info.m_nNumero = qint32(sesion.usuario);
        info.m_hostAddress = QHostAddress(sesion.ip);
        info.m_sTexto = usuario.m_nombre;
        info.m_sTexto2 = GetNombre(sesion.instancia);
        info.m_dtFecha1 = desde;
        info.m_bIndicador = proceso;
        quienes.append(info);
    };
    const Cambios cambios = GetCambios(GetNuevas(solucion), leidos);
    ZCBaseDatos::ConexionLectora lectura(m_servidor.base);
    QSet<const ZCSesion*> vistas;
    // Sessions with a common root give one entry. If the root has no instance, the first session
    // found is noted instead, with the root's start time.
    for (const Sesion& sesion : QuienEstorba(lectura, cambios)) {
        const ZCSesion* raiz = sesion->Raiz();
        if (!vistas.contains(raiz))
            anota(raiz->instancia ? *raiz : *sesion, raiz->inicio, false);
        vistas.insert(raiz);
    }
    // Processes are listed whatever they work on. The callback runs under the mutex of ZCMarchas,
    // so it must not create or destroy a Marcha.
    m_servidor.marchas.Recorre([&](const ZCSesion& sesion) { anota(*sesion.Raiz(), sesion.inicio, true); });
    return quienes;
}
