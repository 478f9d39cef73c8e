/*
 * Holds the list of installed boxes and the loaded copies behind it, and keeps both in step with
 * the rows of instancias. CargaCajas rebuilds everything from a connection: boxes, their
 * inheritance, the stored tables and the indexes; the new list replaces m_instaladas at the end.
 * Instala and Quita take the lock of CambiaCajas, write inside an Escritura, and then have
 * ConfirmaCajas load from that write before it is confirmed, so a version that does not load is
 * taken back. Questions about the list go through m_mutex; use of m_tablas or of a box relies on
 * the lock for boxes.
 */
#include "server/ZCInstancias.h"

#include "core/connectors/ZCGestorDllRun.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/MarcasLeidas.h"
#include "server/NoSeInstala.h"
#include "server/Rechazo.h"
#include "server/ZCServidor.h"

#include <QFileInfo>
#include <QScopeGuard>

#include <algorithm>

using CierreInstancias = std::lock_guard<std::mutex>;

void ZCInstancias::Carga()
{
    // Loading may itself write, since PreparaTabla creates tables and indexes that are missing and
    // converts records whose layout differs. So even a plain start needs a write that is
    // confirmed.
    ZCBaseDatos::Escritura escritura(m_servidor.base);
    CompruebaHerencias(escritura);
    CargaCajas(escritura);
    escritura.Confirma();
}

void ZCInstancias::CompruebaHerencias(ZCConexion& conexion)
{
    ZCConsulta filas(conexion, QStringLiteral("SELECT instancia FROM instancias"));
    while (filas.Siguiente()) {
        ZCInstancia instancia;
        DeBytes(filas.Bytes(0), instancia);
        // The map leads from the identifier of an inherited box to the number of its instance. One
        // row must match both, so a number that stands for another box counts as lost too.
        for (auto it = instancia.m_herencias.begin(); it != instancia.m_herencias.end(); ++it)
            if (!ZCConsulta(conexion, QStringLiteral("SELECT 1 FROM instancias WHERE numero=? AND caja=?"), *it,
                            it.key())
                     .Siguiente())
                throw ErrorBase{
                    QCoreApplication::translate("zserver", "falta una caja que %1 hereda").arg(instancia.m_nombre)};
    }
}

void ZCInstancias::CargaCajas(ZCConexion& conexion)
{
    // From here on m_instaladas and the keys of m_tablas refer to closed boxes, until each has
    // been filled anew below. Nobody else may work with boxes meanwhile.
    GetEstibador()->CerrarAllCajas();
    m_porRegenerar.clear(); // a load that failed may have left some
    std::map<quint32, Instalada> instaladas;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT numero, caja, build, instancia, datos FROM instancias"));
        while (filas.Siguiente()) {
            Instalada instalada;
            instalada.build = filas.Numero(2);
            // The kind follows from the identifier alone and decides which class is made, which
            // has to be known before the bytes can be read into it. GetDelTipo and Busca later
            // tell the kinds apart by that class.
            instalada.deDatos = ZCMapCaja::GetTipoCajaFromID(filas.Texto(1)) == ZCMapCaja::cajaDatos;
            if (instalada.deDatos)
                instalada.instancia = std::make_shared<ZCInstanciaDatos>();
            else
                instalada.instancia = std::make_shared<ZCInstanciaApp>();
            QByteArray datos;
            // A row that cannot be read or decompressed does not reach LoadCajaFromData. Like a
            // box that fails to load, it ends in CajaDanada, so one damaged row stops the whole
            // load instead of leaving its box out.
            if (DeBytes(filas.Bytes(3), *instalada.instancia) && Descomprime(filas.Bytes(4), datos))
                instalada.instancia->m_caja = GetEstibador()->LoadCajaFromData(datos);
            if (!instalada.instancia->m_caja)
                throw CajaDanada(filas.Texto(1));
            instaladas[filas.Numero(0)] = instalada;
        }
    }
    // The links need a second pass, because a box may have been read before one that it inherits.
    for (const auto& i : instaladas) {
        QList<ZCMapCaja*> heredadas;
        for (const QString& id : i.second.instancia->m_caja->GetIDCajasHeredadas())
            heredadas.append(GetEstibador()->GetCaja(id));
        i.second.instancia->m_caja->SetCajasHeredadas(heredadas);
    }
    // Now, and not when the store comes to it: others read the boxes then.
    GetEstibador()->ReinitHistoricos();
    if (m_servidor.PuedeSalir())
        GetGestorRunDll()->InitFromEstibador(QString());
    m_tablas.clear();
    // This goes through the local list, as m_instaladas still has the old one. Every data box gets
    // its tables before RegeneraPendientes computes a key, and the complex indexes follow last,
    // because PreparaTabla may have called CambianTodas, which needs Prepara after it.
    for (const auto& i : instaladas)
        if (i.second.deDatos)
            PreparaTablas(conexion, i.first, i.second.instancia->m_caja);
    RegeneraPendientes(conexion);
    m_servidor.complejos.Prepara(conexion);
    // An exception further up leaves m_instaladas as it was. The lock is declared after the local
    // list and so is released first; the old list is destroyed outside the mutex.
    const CierreInstancias cierre(m_mutex);
    m_instaladas.swap(instaladas);
}

// Questions

template<class Instancia>
QList<Instancia> ZCInstancias::GetDelTipo() const
{
    const CierreInstancias cierre(m_mutex);
    QList<Instancia> lista;
    for (const auto& i : m_instaladas)
        if (const auto* suya = dynamic_cast<const Instancia*>(i.second.instancia.get()))
            lista.append(*suya);
    return lista;
}

QList<ZCInstanciaDatos> ZCInstancias::GetDatos() const { return GetDelTipo<ZCInstanciaDatos>(); }

QList<ZCInstanciaApp> ZCInstancias::GetApps() const { return GetDelTipo<ZCInstanciaApp>(); }

// The answer is a copy whose shared_ptr keeps the instance alive, even if a load swaps the list
// right after the mutex is released.
ZCInstancias::Instalada ZCInstancias::GetInstalada(quint32 numero) const
{
    const CierreInstancias cierre(m_mutex);
    const auto it = m_instaladas.find(numero);
    return it == m_instaladas.end() ? Instalada() : it->second;
}

bool ZCInstancias::EsDeDatos(quint32 numero) const { return GetInstalada(numero).deDatos; }

bool ZCInstancias::Hereda(quint32 numero, quint32 heredada) const
{
    const CierreInstancias cierre(m_mutex);
    // This list is both the queue and the memory of what has been seen, so a circle of inheritance
    // ends too. If 5 inherits 3 and 3 inherits 2, Hereda(5, 2) lets it grow to 5, 3, 2 and answers
    // true at the third. An instance counts as inheriting itself.
    QVector<quint32> porVer{numero};
    for (int i = 0; i < porVer.size(); ++i) {
        if (porVer.at(i) == heredada)
            return true;
        const auto it = m_instaladas.find(porVer.at(i));
        if (it != m_instaladas.end())
            for (quint32 n : it->second.instancia->m_herencias)
                if (!porVer.contains(n))
                    porVer.append(n);
    }
    return false;
}

QString ZCInstancias::GetLugar(const QString& caja) const
{
    ZCBaseDatos& base = m_servidor.base;
    ZCBaseDatos::ConexionLectora lectura(base);
    // This number is kept under the identifier of the box itself. As it ends the text, a change of
    // it gives another place even in the same file or database.
    const quint32 restaurada = LeeNumero(lectura, QStringLiteral("SELECT ultimo FROM numeros WHERE tabla=?"), caja);
    // An embedded database is known by the birth time of its file, in UTC so that the time zone of
    // the machine does not matter. On PostgreSQL the oids of the database and of the table numeros
    // do the same: either one made anew gets another.
    const QString suya = base.EsEmbebida()
                             ? QFileInfo(base.GetAcceso().nombre).birthTime().toUTC().toString(Qt::ISODateWithMs)
                             : LeeTextos(lectura, QStringLiteral("SELECT oid || '.' || 'numeros'::regclass::oid "
                                                                 "FROM pg_database WHERE datname=current_database()"))
                                   .value(0);
    return QStringLiteral("%1.%2").arg(suya).arg(restaurada);
}

// Build and data come from one row, so they belong together even while an installation is under
// way. When the number is unknown, build stays untouched.
QByteArray ZCInstancias::GetCaja(quint32 numero, quint32& build) const
{
    ZCBaseDatos::ConexionLectora lectura(m_servidor.base);
    ZCConsulta fila(lectura, QStringLiteral("SELECT build, datos FROM instancias WHERE numero=?"), numero);
    if (!fila.Siguiente())
        throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
    build = fila.Numero(0);
    return fila.Bytes(1);
}

// An empty caja stands for the whole solution: then one installed box of it is enough to refuse.
void ZCInstancias::RechazaSiInstalada(const QString& solucion, const QString& caja) const
{
    const CierreInstancias cierre(m_mutex);
    for (const auto& i : m_instaladas)
        if (i.second.instancia->m_solucion == solucion && (caja.isEmpty() || i.second.instancia->m_idCaja == caja))
            throw Rechazo{ErrorZatp::errorHayCajasConInstancias};
}

const ZCMapCaja* ZCInstancias::GetCajaCargada(quint32 numero) const
{
    const std::shared_ptr<ZCInstancia> instancia = GetInstalada(numero).instancia;
    return instancia ? instancia->m_caja : nullptr;
}

const ZCMapCaja* ZCInstancias::GetAplicacion(const ZCIdentificadorPrimario& alias, quint32& numero) const
{
    const CierreInstancias cierre(m_mutex);
    for (const auto& i : m_instaladas) {
        const ZCMapCaja* caja = i.second.instancia->m_caja;
        // Both aliases are compared as identifiers, and an empty one matches nothing. The list is
        // ordered by number, so of two applications with the same alias the lower number answers;
        // numero is set only on a match.
        if (!i.second.deDatos && !alias.IsEmpty() && ZCIdentificadorPrimario(caja->GetAlias()) == alias) {
            numero = i.first;
            return caja;
        }
    }
    return nullptr;
}

const ZCMapObjeto* ZCInstancias::GetTablaGuardada(quint32 id) const
{
    const auto it = std::find_if(m_tablas.begin(), m_tablas.end(), [id](const auto& t) { return t.second->id == id; });
    return it == m_tablas.end() ? nullptr : it->first;
}

TablaGuardada* ZCInstancias::GetTabla(const ZCMapObjeto* tabla) const
{
    const auto it = m_tablas.find(tabla);
    return it == m_tablas.end() ? nullptr : it->second.get();
}

const ZCMapObjeto* ZCInstancias::GetTabla(quint32 numero, const ZCIdentificadorPrimario& id) const
{
    const ZCMapCaja* caja = GetCajaCargada(numero);
    const ZCMapObjeto* tabla = caja ? caja->GetObjeto(moTabla, id) : nullptr;
    // It is not enough that the box has the table: PreparaTablas must have set it up as well,
    // which it does for data boxes only.
    if (!tabla || !GetTabla(tabla))
        throw Rechazo{ErrorZatp::errorTablaDesconocida};
    return tabla;
}

QMap<quint32, ZCIdentificadorPrimario> ZCInstancias::GetTablas(quint32 numero) const
{
    QMap<quint32, ZCIdentificadorPrimario> tablas;
    for (const auto& t : m_tablas)
        if (t.second->instancia == numero)
            tablas.insert(t.second->id, t.first->GetIdentificador());
    return tablas;
}

// Processes

const ZCMapObjeto* ZCInstancias::GetProceso(quint32 numero, const ZCIdentificadorPrimario& id) const
{
    const ZCMapCaja* caja = GetCajaCargada(numero);
    const ZCMapObjeto* proceso = caja ? caja->GetObjeto(moProceso, id) : nullptr;
    ZCIdentificadorRef antes;
    // The name may be one from before an installation. It is put together with the box into a full
    // identifier, as m_renombrados has it, and looked up there.
    if (!proceso && caja && antes.Componer(caja->GetIdentificador(), id))
        proceso = ZCIdentificadorTotal(moProceso, m_renombrados.value(antes)).GetMapObjeto();
    // A process that has moved to another box is found by its old name too, but does not belong to
    // this instance and is refused here.
    return proceso && proceso->GetCaja() == caja ? proceso : nullptr;
}

ZCInstancias::Procesos ZCInstancias::GetProcesos() const
{
    const CierreInstancias cierre(m_mutex);
    Procesos procesos;
    QList<const ZCMapObjeto*> suyos;
    for (const auto& i : m_instaladas)
        i.second.instancia->m_caja->GetObjetos(moProceso, suyos);
    // The box is part of the key because copies of a project share their marks; without it one
    // copy would overwrite the other.
    for (const ZCMapObjeto* proceso : qAsConst(suyos))
        procesos.insert({MarcaCompleta(proceso), proceso->GetCaja()->GetIdentificador()}, proceso->GetFullID());
    return procesos;
}

ZCInstancias::Renombrados ZCInstancias::GetRenombrados(const Procesos& antes, const Procesos& ahora)
{
    Renombrados renombrados;
    for (auto viejo = antes.cbegin(); viejo != antes.cend(); ++viejo) {
        auto nuevo = ahora.constFind(viejo.key());
        const QString& marca = viejo.key().first;
        if (nuevo == ahora.cend()) { // it may have moved; but copies of a project have the same marks
            // The map is sorted by mark and then by box, so this is the first entry with the mark.
            // If it was in box A and is now in B, B is taken; but if B had that mark before as
            // well, it is a copy with a process of its own, and is skipped.
            nuevo = ahora.lowerBound({marca, QString()});
            while (nuevo != ahora.cend() && nuevo.key().first == marca && antes.contains(nuevo.key()))
                ++nuevo;
        }
        // The search may have stopped at the next mark or at the end, hence the second look at the
        // mark. Names that stay the same are not noted.
        if (nuevo != ahora.cend() && nuevo.key().first == marca && *nuevo != *viejo)
            renombrados.insert(*viejo, *nuevo);
    }
    return renombrados;
}

// Installation

/// Clients open nothing that is not whole.
CambiosInstalacion ZCInstancias::GetHeredadosQueFaltan(const std::map<QString, Nueva>& nuevas,
                                                       const std::map<QString, quint32>& numeros)
{
    CambiosInstalacion faltan;
    for (const auto& nueva : nuevas) {
        const ZCMapCaja& cabecera = nueva.second.cabecera;
        const QStringList ids = cabecera.GetIDCajasHeredadas();
        for (int i = 0; i < ids.size(); ++i) {
            // The numbers cover what is installed and what is about to be, so an identifier
            // without one is in neither.
            if (numeros.count(ids.at(i)))
                continue;
            ZCCambioInstalacion falta;
            falta.tipo = ZCCambioInstalacion::FaltaHeredado;
            // Heir and missing box together tell this entry from others when answers are compared
            // by this text.
            falta.antes = nueva.first + QLatin1Char(' ') + ids.at(i);
            falta.tabla = cabecera.GetNombre();
            falta.texto = cabecera.GetNombresCajasHeredadas().value(i, ids.at(i));
            faltan.append(falta);
        }
    }
    return faltan;
}

CambiosInstalacion ZCInstancias::Instala(const QString& solucion, const Consulta& consulta)
{
    // One at a time: each knows the numbers and the versions that the one before it has left.
    const auto cajas = m_servidor.CambiaCajas();
    std::map<QString, Nueva> nuevas = GetNuevas(solucion);
    for (auto& nueva : nuevas)
        if (nueva.second.caja) // its next version may have other names again
            PonMarcasLeidas(nueva.first, nueva.second.datos, consulta.leidos);
    // A trial goes on although people work, since CompruebaTotales ends it with NoSeInstala before
    // anything is confirmed.
    if (!consulta.prueba)
        RechazaSiEnUso(GetCambios(nuevas, consulta.leidos));
    // The old names have to be gathered now: after ConfirmaCajas has loaded the next versions they
    // can no longer be asked for.
    const Procesos procesos = GetProcesos();
    Renombrados renombrados;
    AlmacenPorCodigo<ZTarea>::Cambios tareas(m_servidor.tareas);
    ZCBaseDatos::Escritura escritura(m_servidor.base);
    // Releva leaves m_consulta pointing to the argument of this call, so it must be cleared on
    // every way out, also by an exception.
    const auto olvida = qScopeGuard([this] { OlvidaRelevo(); });
    std::map<QString, quint32> numeros = GetNumeros(escritura, nuevas);
    const CambiosInstalacion sinLeer = Releva(escritura, GetVersiones(escritura, nuevas), consulta);
    if (!sinLeer.isEmpty())
        return sinLeer;
    for (const auto& n : nuevas) {
        const ZCMapCaja& cabecera = n.second.cabecera;
        const bool deDatos = ZCMapCaja::GetTipoCajaFromID(n.first) == ZCMapCaja::cajaDatos;
        const std::unique_ptr<ZCInstancia> instancia(deDatos ? static_cast<ZCInstancia*>(new ZCInstanciaDatos)
                                                             : new ZCInstanciaApp);
        // An installed box keeps its number, so the INSERT below turns into an update and the
        // stored tables, which are found by that number, stay with it.
        instancia->m_numero = numeros[n.first];
        instancia->m_idCaja = n.first;
        instancia->m_nombre = cabecera.GetNombre();
        instancia->m_solucion = n.second.sitio;
        if (const ZCImagen* logo = cabecera.GetMainIco(64))
            instancia->SetImagenLogo(*logo);
        for (const QString& id : cabecera.GetIDCajasHeredadas())
            if (numeros.count(id))
                instancia->m_herencias.insert(id, numeros[id]);
        ZCConsulta(
            escritura,
            QStringLiteral("INSERT INTO instancias (numero, caja, build, instancia, datos) VALUES (?, ?, ?, ?, ?) "
                           "ON CONFLICT (numero) DO UPDATE SET build=excluded.build, "
                           "instancia=excluded.instancia, datos=excluded.datos"),
            instancia->m_numero, n.first, cabecera.GetBuild(), EnBytes(*instancia), n.second.datos);
    }
    try {
        // This runs when the new list is in place but the write is still open. So GetProcesos sees
        // the next names, and the changed tasks are stored or undone together with the boxes.
        ConfirmaCajas(escritura, [&] {
            renombrados = GetRenombrados(procesos, GetProcesos());
            for (ZTarea tarea : m_servidor.tareas.GetTodos())
                if (tarea.m_tipo == ZTarea::EjecutarProceso && renombrados.contains(tarea.m_objeto)) {
                    tarea.m_objeto = ZCIdentificadorTotal(moProceso, renombrados.value(tarea.m_objeto));
                    tareas.Pon(escritura, tarea);
                }
        });
    } catch (const NoSeInstala& motivo) {
        return motivo.porque;
    }
    tareas.Confirma();
    // Older entries are led on before the new ones come in. With a to b from before and b to c
    // now, a leads to c, so that one lookup is enough for a client that is two versions behind.
    for (ZCIdentificadorRef& nombre : m_renombrados)
        nombre = renombrados.value(nombre, nombre);
    for (auto it = renombrados.cbegin(); it != renombrados.cend(); ++it)
        m_renombrados.insert(it.key(), *it);
    return {};
}

void ZCInstancias::Quita(const QSet<quint32>& numeros)
{
    const auto cajas = m_servidor.CambiaCajas();
    Cambios cambios;
    QMap<quint32, QString> suyas;
    {
        const CierreInstancias cierre(m_mutex);
        for (quint32 numero : numeros) {
            const auto suya = m_instaladas.find(numero);
            if (suya == m_instaladas.end())
                throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
            suyas.insert(numero, suya->second.instancia->m_idCaja);
            cambios.emplace(numero, DatosQueCambian::Todos(*suya->second.instancia->m_caja));
        }
        // Taking away 3 while 5 inherits it is refused, but 3 and 5 may go together. Nothing has
        // been written yet at this point.
        for (const auto& i : m_instaladas)
            for (quint32 heredada : qAsConst(i.second.instancia->m_herencias))
                if (suyas.contains(heredada) && !suyas.contains(i.first))
                    throw Rechazo{ErrorZatp::errorInstanciaUsadaPorOtrasInstancias};
    }
    RechazaSiEnUso(cambios);
    {
        ZCBaseDatos::Escritura escritura(m_servidor.base);
        // Once the rows are gone, the highest number left would be too low: if 7 of 7 instances
        // goes, the table says 6, and 7 would be given again.
        RecuerdaNumeros(escritura);
        for (auto suya = suyas.cbegin(); suya != suyas.cend(); ++suya) {
            BorraTablas(escritura, suya.key(), *suya);
            ZCConsulta(escritura, QStringLiteral("DELETE FROM instancias WHERE numero=?"), suya.key());
        }
        ConfirmaCajas(escritura);
    }
    for (quint32 numero : numeros)
        m_servidor.usuarios.OlvidaInstancia(numero);
}

void ZCInstancias::ConfirmaCajas(ZCBaseDatos::Escritura& escritura, const std::function<void()>& cargadas)
{
    try {
        CargaCajas(escritura);
        if (cargadas)
            cargadas();
        escritura.Confirma();
    } catch (...) {
        // The write has to be undone before the old boxes are read again, or the reading
        // connection could not find them as they were.
        escritura.Deshaz();
        // RegeneraPendientes takes m_totales, and PreparaTabla m_porConvertir, for work still to
        // be done. They must be gone before the next load, which has only a reading connection.
        OlvidaRelevo();
        ZCBaseDatos::ConexionLectora lectura(m_servidor.base);
        CargaCajas(lectura);
        throw;
    }
}
