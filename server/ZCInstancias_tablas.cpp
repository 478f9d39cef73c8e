/*
 * Carries stored records, keys and numbers from the loaded versions of the data boxes to the next
 * ones. Releva compares both while the old boxes are still loaded, and leaves its findings in
 * members such as m_calculados, m_totales, m_pasan and m_porConvertir. When the boxes are loaded
 * anew, PreparaTabla converts records by them, and RegeneraPendientes computes keys and totals and
 * checks unique keys, throwing NoSeInstala if that must not stay. OlvidaRelevo clears the members,
 * since a load without an installation finds them empty and skips those steps. GetCambiosDe makes
 * the same comparison on a reading connection, and tries an installation where totals may change.
 */
#include "server/ZCInstancias.h"

#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/Marcas.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/AvisoDeEspera.h"
#include "server/CambiosDeRegistros.h"
#include "server/CambiosDeVecinas.h"
#include "server/NoSeInstala.h"
#include "server/Rechazo.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

// The tables of data boxes in the database: they are made when a box is first installed, and follow its versions.

std::map<QString, quint32> ZCInstancias::GetNumeros(ZCConexion& conexion, const std::map<QString, Nueva>& nuevas) const
{
    // Instala asks for these numbers and GetVersiones asks again; both get the same ones because
    // no row has been written in between. With 6 the highest ever given, two new boxes get 7 and
    // 8, in the order of their identifiers.
    quint32 ultimo = UltimoNumero(conexion, "instancias", "numero");
    std::map<QString, quint32> numeros;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (const auto& i : m_instaladas)
        numeros[i.second.instancia->m_idCaja] = i.first;
    for (const auto& nueva : nuevas)
        if (!numeros.count(nueva.first))
            numeros[nueva.first] = ++ultimo;
    return numeros;
}

ZCRelevo::Cajas ZCInstancias::GetVersiones(ZCConexion& conexion, const std::map<QString, Nueva>& nuevas) const
{
    const std::map<QString, quint32> numeros = GetNumeros(conexion, nuevas);
    ZCRelevo::Cajas versiones;
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (const auto& i : m_instaladas) {
        const ZCMapCaja* caja = i.second.instancia->m_caja;
        // Before and after are the same box here; a next version replaces the latter below.
        if (i.second.deDatos)
            versiones[i.second.instancia->m_idCaja] = {i.first, caja, caja};
    }
    for (const auto& nueva : nuevas) {
        if (!nueva.second.caja)
            continue;
        // For a box that is installed for the first time this makes a new entry, with nothing as
        // its version before. For others the loaded version stays in it, and only what comes next
        // is exchanged.
        ZCRelevo::Caja& version = versiones[nueva.first];
        version.instancia = numeros.at(nueva.first);
        version.ahora = nueva.second.caja.get();
    }
    return versiones;
}

/// A table that comes from another project, whose solution has to go first.
static CambiosInstalacion GetSolucionAntes(const ZCRelevo& relevo, const QMap<QString, QString>& soluciones)
{
    if (relevo.GetAntes().isEmpty())
        return {};
    ZCCambioInstalacion antes;
    antes.tipo = ZCCambioInstalacion::SolucionAntes;
    antes.tabla = relevo.GetTablaDeAntes();
    // Not from the stored boxes: whoever stores one holds them, and waits for the write of an installation.
    antes.texto = soluciones.value(relevo.GetAntes());
    return {antes};
}

// Turns what somebody has read into what the comparison may take for granted. An accepted proposal
// is a new name, found by the name of now; everything else, a refused proposal too, means that the
// old one goes.
static ZCRelevo::Respuestas GetRespuestas(const CambiosInstalacion& leidos)
{
    ZCRelevo::Respuestas respuestas;
    for (const ZCCambioInstalacion& cambio : leidos) {
        if (cambio.EsPropuesta() && cambio.aceptado)
            respuestas.renombres.insert(cambio.ahora, cambio.antes);
        else
            respuestas.idas.insert(cambio.antes);
    }
    return respuestas;
}

static bool Impiden(const CambiosInstalacion& cambios)
{
    return std::any_of(cambios.cbegin(), cambios.cend(), [](const ZCCambioInstalacion& c) { return c.Impide(); });
}

CambiosInstalacion ZCInstancias::GetCambiosDe(const QString& solucion, Consulta consulta)
{
    CambiosInstalacion cambios;
    {
        // The lock for reading and the connection end with this block, before Instala below asks
        // for the lock to change boxes.
        const auto cajas = m_servidor.LeeCajas();
        const std::map<QString, Nueva> nuevas = GetNuevas(solucion);
        ZCBaseDatos::ConexionLectora lectura(m_servidor.base, true);
        const ZCRelevo::Cajas versiones = GetVersiones(lectura, nuevas);
        const ZCRelevo relevo(lectura, versiones);
        ZCAccesoDatos acceso(m_servidor, lectura, {});
        const VersionSiguiente version = relevo.GetVersion();
        const CalculadosRelevados calculados(acceso, relevo, version);
        const TotalesRelevados totales(acceso, relevo, version, true);
        cambios = GetSolucionAntes(relevo, GetSoluciones()) +
                  GetCambiosDeRegistros(lectura, relevo, versiones, calculados, consulta.progreso) +
                  GetCambiosDeVecinas(lectura, relevo, versiones, GetSoluciones()) + GetTareasSinProceso(nuevas) +
                  GetHeredadosQueFaltan(nuevas, GetNumeros(lectura, nuevas));
        // The trial makes everybody wait, so it is left out when no total may change, or when
        // something found already prevents the installation.
        if (!totales.PuedenCambiar() || Impiden(cambios))
            return cambios + totales.GetCambios();
    }
    consulta.prueba = true;
    // The trial takes these findings for read, so that GetRespuestas leads its comparison to the
    // same names and losses as they propose.
    consulta.leidos = cambios;
    try {
        // More than totals may come back: CompruebaClavesNuevas runs before CompruebaTotales and
        // can end the trial with repeated keys.
        const CambiosInstalacion totales = Instala(solucion, consulta);
        // What prevents it may be a guess that is wrong: he answers first.
        const bool adivina = std::any_of(cambios.cbegin(), cambios.cend(),
                                         [](const ZCCambioInstalacion& cambio) { return cambio.EsPropuesta(); });
        return adivina && Impiden(totales) ? cambios : cambios + totales;
    } catch (const Rechazo& rechazo) {
        // A running process keeps the trial from being made, but not the rest of the answer. Any
        // other refusal goes to the caller.
        if (rechazo.error != ErrorZatp::errorInstanciaConTareasEjecutandose)
            throw;
        return cambios;
    }
}

QMap<QString, QString> ZCInstancias::GetSoluciones() const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    QMap<QString, QString> soluciones;
    for (const auto& i : m_instaladas)
        soluciones.insert(i.second.instancia->m_idCaja, i.second.instancia->m_solucion);
    return soluciones;
}

CambiosInstalacion ZCInstancias::GetTareasSinProceso(const std::map<QString, Nueva>& nuevas) const
{
    CambiosInstalacion cambios;
    std::map<QString, std::unique_ptr<ZCMapCaja>> cajas;
    // Opens the next version of a box when a task first asks for it, and keeps it for the tasks
    // that follow. The mark finds a process that has a new name, the full identifier one that has
    // another mark.
    const auto tiene = [&](const QString& idCaja, const ZCMapObjeto& buscado) {
        std::unique_ptr<ZCMapCaja>& caja = cajas[idCaja];
        if (!caja) {
            caja = ZCAlmacenCajas::Abre(idCaja, nuevas.at(idCaja).datos);
            if (!caja)
                return true; // the installation says so
        }
        QList<const ZCMapObjeto*> procesos;
        caja->GetObjetos(moProceso, procesos);
        return std::any_of(procesos.cbegin(), procesos.cend(), [&](const ZCMapObjeto* proceso) {
            return MarcaCompleta(proceso) == MarcaCompleta(&buscado) || proceso->GetFullID() == buscado.GetFullID();
        });
    };
    for (const ZTarea& tarea : m_servidor.tareas.GetTodos()) {
        QString idCaja;
        ZCIdentificadorPrimario id;
        tarea.m_objeto.Partir(idCaja, id);
        const ZCMapObjeto* proceso = tarea.m_tipo == ZTarea::EjecutarProceso ? tarea.m_objeto.GetMapObjeto() : nullptr;
        // A task is passed over when it runs no process, when its process is missing already, or
        // when its box is not among the new ones. It is also passed over when the process is still
        // in its box or has moved to another box of this installation.
        if (!proceso || !nuevas.count(idCaja) || tiene(idCaja, *proceso) ||
            std::any_of(nuevas.begin(), nuevas.end(), [&](const auto& otra) { return tiene(otra.first, *proceso); }))
            continue;
        ZCCambioInstalacion cambio;
        cambio.tipo = ZCCambioInstalacion::TareaSinProceso;
        // The code of the task makes this text unique, such as t12 for task 12; GetPorLeer
        // recognises by it what has been read.
        cambio.antes = QStringLiteral("t%1").arg(tarea.m_codigo);
        cambio.tabla = tarea.m_nombre;
        cambio.texto = id.GetTexto();
        cambios.append(cambio);
    }
    return cambios;
}

/// What nobody has read among these, with all that belongs to it; nothing when somebody has.
static CambiosInstalacion GetPorLeer(CambiosInstalacion cambios, const CambiosInstalacion& leidos)
{
    // A change counts as read when the same kind was read for the same old name. A refused
    // proposal covers any kind, since whoever refused it has already accepted that the old one
    // goes.
    const auto estaLeido = [&leidos](const ZCCambioInstalacion& cambio) {
        return std::any_of(leidos.cbegin(), leidos.cend(), [&cambio](const ZCCambioInstalacion& leido) {
            // What was to be cut may go by now: a colleague has saved another version. Nor does a new name tell what
            // its field will say.
            return leido.antes == cambio.antes &&
                   (leido.tipo == cambio.tipo || (leido.EsPropuesta() && !leido.aceptado));
        });
    };
    // One unread change is enough to answer with the whole list, so that it can be judged
    // together.
    if (std::all_of(cambios.cbegin(), cambios.cend(), estaLeido))
        return {};
    CambiosInstalacion contestados; // without them the next answer would begin anew
    // Answers to proposals that the comparison no longer makes are put in front, to come back with
    // the next call. An accepted one stays unless its old name is proposed again; a refused one
    // gives way to any change of that name.
    std::copy_if(leidos.cbegin(), leidos.cend(), std::back_inserter(contestados),
                 [&cambios](const ZCCambioInstalacion& leido) {
                     return leido.EsPropuesta() &&
                            std::none_of(cambios.cbegin(), cambios.cend(), [&leido](const ZCCambioInstalacion& c) {
                                return c.antes == leido.antes && (c.EsPropuesta() || !leido.aceptado);
                            });
                 });
    for (ZCCambioInstalacion& cambio : cambios) // who is asked again finds his answers
        for (const ZCCambioInstalacion& leido : leidos)
            if (cambio.EsElMismo(leido))
                cambio.aceptado = leido.aceptado;
    return contestados + cambios;
}

CambiosInstalacion ZCInstancias::Releva(ZCConexion& conexion, const ZCRelevo::Cajas& versiones,
                                        const Consulta& consulta)
{
    const ZCRelevo relevo(conexion, versiones, GetRespuestas(consulta.leidos));
    const CambiosInstalacion antes = GetSolucionAntes(relevo, GetSoluciones());
    // Nothing has been written or kept in members so far, so leaving here needs no cleaning up.
    if (!antes.isEmpty())
        return antes;
    const CambiosInstalacion deVecinas = GetCambiosDeVecinas(conexion, relevo, versiones, GetSoluciones());
    // When nobody wants to be asked, the effects on other boxes do not stop the installation, but
    // are sent as warnings.
    if (!consulta.pregunta)
        for (const ZCCambioInstalacion& cambio : deVecinas)
            SendMensajeError(cambio.GetTexto(), ZCGestorMensajes::Aviso);
    ZCAccesoDatos acceso(m_servidor, conexion, {});
    const VersionSiguiente version = relevo.GetVersion();
    m_calculados = std::make_unique<CalculadosRelevados>(acceso, relevo, version);
    // A trial skips the questions, because GetCambiosDe has just made this comparison and passes
    // its result as read. Otherwise m_leidos is kept for CompruebaTotales, which adds the totals
    // to it once they are known.
    if (consulta.pregunta && !consulta.prueba) {
        m_leidos = GetCambiosDeRegistros(conexion, relevo, versiones, *m_calculados, consulta.progreso) + deVecinas;
        const CambiosInstalacion porLeer = GetPorLeer(m_leidos, consulta.leidos);
        if (!porLeer.isEmpty())
            return porLeer;
    }
    // This points into the call of Instala and must not outlive it.
    m_consulta = &consulta;
    // Tables without new keys get an entry too. CompruebaClavesNuevas takes the mere presence of
    // one as the sign that an installation is running and can be refused.
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
        m_clavesNuevas.insert(tabla.id, ZCRelevo::GetClavesNuevas(tabla, version));
    // These are made before Escribe changes what is stored, so they still find the records as they
    // were. UltimosRelevados works from m_calculados, which therefore has to exist by now.
    m_enlaces = std::make_unique<EnlacesRelevados>(acceso, relevo, version);
    m_totales = std::make_unique<TotalesRelevados>(acceso, relevo, version);
    m_ultimos = std::make_unique<UltimosRelevados>(relevo, version, *m_calculados);
    relevo.Escribe(conexion, consulta.conserva);
    m_totales->Aparta(conexion, consulta.conserva);
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        // Such a table is not carried over, so there is nothing to convert for it.
        if (tabla.sobra || (tabla.SeVa() && !consulta.conserva))
            continue;
        m_pasan.insert(tabla.id, tabla.pasan);
        if (tabla.devuelve || tabla.HeredaNombres())
            m_porConvertir.insert(tabla.id);
        OlvidaConservadosSinFicha(conexion, tabla.id);
    }
    return {};
}

// Runs after success as well as after failure, and then twice: in ConfirmaCajas before the old
// boxes are loaded, and once more when Instala is left. Should m_totales stay behind, the next
// load would take itself for an installation and reach for m_consulta.
void ZCInstancias::OlvidaRelevo()
{
    m_consulta = nullptr;
    m_leidos.clear();
    m_calculados.reset();
    m_enlaces.reset();
    m_totales.reset();
    m_ultimos.reset();
    m_porConvertir.clear();
    m_pasan.clear();
    m_clavesNuevas.clear();
}

// The greater of what the table holds and what RecuerdaNumeros has kept: with 6 in the table and 7
// kept, the answer is 7. Names of tables and columns cannot be bound as parameters and go into the
// text of the statement, so callers must pass fixed names.
quint32 ZCInstancias::UltimoNumero(ZCConexion& conexion, const char* tabla, const char* columna)
{
    const QString nombre = QLatin1String(tabla);
    return qMax(
        LeeNumero(conexion, QStringLiteral("SELECT COALESCE(MAX(%1), 0) FROM %2").arg(QLatin1String(columna), nombre)),
        LeeNumero(conexion, QStringLiteral("SELECT ultimo FROM numeros WHERE tabla=?"), nombre));
}

void ZCInstancias::RecuerdaNumeros(ZCConexion& conexion)
{
    const char* const numerados[][2] = {{"instancias", "numero"}, {"tablas", "id"}, {"indices", "id"}};
    for (const auto& uno : numerados) {
        // The number kept before is part of this one, so writing it back cannot lower it.
        const quint32 ultimo = UltimoNumero(conexion, uno[0], uno[1]);
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO numeros (tabla, ultimo) VALUES (?, ?) "
                                  "ON CONFLICT (tabla) DO UPDATE SET ultimo=excluded.ultimo"),
                   QString::fromLatin1(uno[0]), ultimo);
    }
}

void ZCInstancias::PreparaTablas(ZCConexion& conexion, quint32 numero, const ZCMapCaja* caja)
{
    QList<const ZCMapObjeto*> tablas;
    caja->GetObjetos(moTabla, tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas))
        PreparaTabla(conexion, numero, tabla);
}

void ZCInstancias::PreparaTabla(ZCConexion& conexion, quint32 numero, const ZCMapObjeto* tabla)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const QString nombre = tabla->GetIdentificador().GetTexto();
    // The layout in the form in which it is stored, so that comparing bytes tells whether the
    // records were written with another one.
    const QByteArray registro = EscribeDiseno(GetDisenoGuardado(*diseno));
    const ZCBaseDatos& base = m_servidor.base;

    // Zero means that there is no row yet; numbers given below begin at 1.
    quint32 id = 0;
    zdir ultimo = 0;
    quint64 contenido = 0;
    QByteArray antes;
    {
        ZCConsulta fila(
            conexion, QStringLiteral("SELECT id, ultimo, contenido, diseno FROM tablas WHERE instancia=? AND tabla=?"),
            numero, nombre);
        if (fila.Siguiente()) {
            id = fila.Numero(0);
            ultimo = fila.Numero(1);
            contenido = fila.Numero(2);
            antes = fila.Bytes(3);
        }
    }
    const bool nueva = !id;
    if (nueva) {
        id = UltimoNumero(conexion, "tablas", "id") + 1;
        conexion.Haz(
            base.Dialecto(QStringLiteral("CREATE TABLE r%1 (n {entero} PRIMARY KEY, datos {bytes} NOT NULL)").arg(id)));
        ZCConsulta(conexion, QStringLiteral("INSERT INTO tablas (id, instancia, tabla, diseno) VALUES (?, ?, ?, ?)"),
                   id, numero, nombre, registro);
    }
    auto guardada = std::make_unique<TablaGuardada>(id, numero, tabla);
    // Records may have been removed at the end. With 40 kept and 38 the highest still there, this
    // stays at 40, and 39 and 40 are not taken for free.
    guardada->ultimo =
        std::max(ultimo, LeeNumero(conexion, QStringLiteral("SELECT COALESCE(MAX(n), 0) FROM r%1").arg(id)));
    guardada->contenido = contenido;
    // A new table has no records to convert. For others either the layout differs, or Releva has
    // marked the table although the layout is the same.
    const bool convierte = !nueva && (antes != registro || m_porConvertir.contains(id));
    if (convierte) {
        // The records are read by the old layout, so its row may be updated only after they have
        // been converted. All of it belongs to one write: records and layout must not part.
        ConvierteRegistros(conexion, *guardada, antes);
        m_servidor.complejos.CambianTodas(conexion, id); // others may be found by what they hold
        ZCConsulta(conexion, QStringLiteral("UPDATE tablas SET diseno=? WHERE id=?"), registro, id);
    }

    bool regenera = convierte;
    QMap<QString, QPair<quint32, QByteArray>> guardados; // by name
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT id, indice, diseno FROM indices WHERE tabla=?"), id);
        while (filas.Siguiente())
            guardados.insert(filas.Texto(1), {filas.Numero(0), filas.Bytes(2)});
    }
    for (int k = 0; k < diseno->NumeroIndices(); ++k) {
        const ZCDisenoIndice& indice = *diseno->BuscaIndice(k);
        const QString suNombre = indice.id.GetTexto();
        const QByteArray suyo = DisenoGuardado(indice, tabla, diseno.get());
        // Takes the index out of the map, so that what is left there after the loop are those that
        // the table no longer has. A name that was not stored gives number 0.
        auto [idIndice, disenoIndice] = guardados.take(suNombre);
        if (!idIndice) {
            idIndice = UltimoNumero(conexion, "indices", "id") + 1;
            conexion.Haz(base.Dialecto(
                QStringLiteral("CREATE TABLE k%1 (clave {bytes} PRIMARY KEY, n {numero} NOT NULL) {sinfila}")
                    .arg(idIndice)));
        }
        // A changed index keeps its number and its k table, but its keys no longer fit, so the
        // keys of the table have to be computed anew.
        if (disenoIndice != suyo) {
            regenera = true;
            ZCConsulta(conexion,
                       QStringLiteral("INSERT INTO indices (id, tabla, indice, diseno) VALUES (?, ?, ?, ?) "
                                      "ON CONFLICT (id) DO UPDATE SET diseno=excluded.diseno"),
                       idIndice, id, suNombre, suyo);
        }
        // They are added in the order of the design, so position k means the same index in both.
        guardada->indices.emplace_back(idIndice, indice.tipo == tiClaveUnica);
    }
    // Should one of these come back, it would not know the records that have been written meanwhile.
    for (const auto& ido : qAsConst(guardados)) {
        TiraTablaBase(conexion, 'k', ido.first);
        ZCConsulta(conexion, QStringLiteral("DELETE FROM indices WHERE id=?"), ido.first);
    }
    // The object stays where it is when its pointer moves into the map, so this reference may go
    // into m_porRegenerar. It holds until m_tablas is cleared; CargaCajas empties the other list
    // before that.
    TablaGuardada& t = *guardada;
    m_tablas[tabla] = std::move(guardada);
    // Keys are not computed here, because they may read tables that have not been prepared yet. A
    // new table has no records and needs none.
    if (regenera && !nueva)
        m_porRegenerar.append(&t);
}

void ZCInstancias::BorraTablas(ZCConexion& conexion, quint32 numero, const QString& caja)
{
    for (quint32 tabla : LeeNumeros(conexion, QStringLiteral("SELECT id FROM tablas WHERE instancia=?"), numero))
        BorraTablaGuardada(conexion, tabla);
    // These are named by their box.
    const QString suyos = caja + QLatin1Char('@');
    // The at sign closes the name, so that a box whose identifier merely begins like this one
    // keeps its own. For a box X the first two characters must be X@: X@A goes, XY@A stays. Unlike
    // LIKE, substr gives an underscore no special meaning.
    const QString indices = QStringLiteral("FROM complejos WHERE substr(indice, 1, %1)=?").arg(suyos.size());
    // The numbers lead to the c tables, so these must be dropped before the rows that hold the
    // numbers are deleted.
    for (quint32 complejo : LeeNumeros(conexion, QStringLiteral("SELECT id ") + indices, suyos))
        TiraTablaBase(conexion, 'c', complejo);
    ZCConsulta(conexion, QStringLiteral("DELETE ") + indices, suyos);
    ZCConsulta(conexion, QStringLiteral("DELETE FROM variables WHERE substr(variable, 1, %1)=?").arg(suyos.size()),
               suyos);
}

/// Whether the field of that mark is a formula.
static bool SeCalcula(const ZCMapObjeto* tabla, const QString& marca)
{
    const ZCMapObjeto* campo = ZCRelevo::BuscaCampo(tabla, marca);
    return campo && EsCampoFormula(GetTipoCampo(campo));
}

void ZCInstancias::ConvierteRegistros(ZCConexion& conexion, const TablaGuardada& guardada,
                                      const QByteArray& disenoViejo)
{
    const DisenoGuardadoTabla diseno = LeeDiseno(disenoViejo);
    // Reads by the layout that was stored and writes by the loaded version of the table. Outside
    // an installation m_pasan is empty, and no fields are handed over by it.
    ConversionRegistros conversion(diseno, guardada.tabla, m_pasan.value(guardada.id));
    const QMap<zdir, ValoresConservados> todos = LeeConservados(conexion, guardada.id);
    // Kept values of these fields are looked after by the totals and links themselves. They are
    // taken out before the conversion and again after it, so that it neither puts them back into a
    // record nor stores them. Releva sets m_enlaces before m_totales, so testing the one is enough
    // for both.
    const QSet<QString> propios =
        m_totales ? m_totales->GetCampos(guardada.id) + m_enlaces->GetCampos(guardada.id) : QSet<QString>();
    // By numbers, and not while the table is read.
    for (zdir n : LeeNumeros(conexion, QStringLiteral("SELECT n FROM r%1").arg(guardada.id))) {
        const QByteArray bytes = LeeBytes(conexion, guardada.lee, n);
        ValoresConservados antes = todos.value(n);
        for (const QString& propio : propios)
            antes.remove(propio);
        // The conversion works on this copy, while antes stays as it was, so that
        // EscribeConservados can compare the two.
        ValoresConservados conservados = antes;
        const Comienzos comienzos = m_calculados ? m_calculados->Get(guardada.id, n) : Comienzos();
        ZCConsulta(conexion, guardada.guarda, conversion.Convierte(bytes, conservados, comienzos), n);
        for (const QString& propio : propios)
            conservados.remove(propio);
        // Without an installation there is no wish to ask for, and values are kept.
        EscribeConservados(conexion, guardada.id, n, antes, conservados, !m_consulta || m_consulta->conserva);
    }
    // The fields come from the old layout, but the mark is looked up in the new version of the
    // table: a field that does not exist there, or is no formula, is passed over.
    for (const CampoGuardado& campo : diseno)
        if ((campo.tipo == tcNumerico || campo.tipo == tcBooleano) && Aparcado::Es(campo.nombre) &&
            !propios.contains(campo.nombre) && SeCalcula(guardada.tabla, Aparcado(campo.nombre).marca))
            CompletaConservados(conexion, guardada.id, campo.nombre);
}

/// What an index asks of a record, so that those that have nothing there stay out of it.
static QString CondicionSinVacias(const ZCDisenoTabla& tabla, int k)
{
    // The first part of the key alone decides. A field NAME gives not(#NAME:isEmpty()), and a
    // formula A+B gives (A+B)!"", where the brackets hold the formula together.
    const ZCDisenoParte& parte = tabla.BuscaIndice(k)->partes.constFirst();
    const ZCDisenoTabla::Campo* campo = tabla.BuscaCampo(parte.campo);
    return campo ? QStringLiteral("not(#%1:isEmpty())").arg(campo->id.GetTexto())
                 : QStringLiteral("(%1)!\"\"").arg(parte.formula.GetTexto());
}

/// Whether keys of a table follow from totals of others, or unique ones from its own.
static bool SusClavesLeen(const ZCMapObjeto* tabla, const QSet<const ZCMapObjeto*>& totales)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    for (int k = 0; k < diseno->NumeroIndices(); ++k)
        for (const ZCMapObjeto* leido : GetLeidos(*diseno->BuscaIndice(k), tabla, diseno.get()))
            if (totales.contains(leido) &&
                (leido->GetObjetoPadre() != tabla || diseno->BuscaIndice(k)->tipo == tiClaveUnica))
                return true;
    return false;
}

void ZCInstancias::Regenera(ZCConexion& conexion, const TablaGuardada& guardada)
{
    ZCAccesoDatos acceso(m_servidor, conexion, {});
    AvisoDeEspera aviso(AvisoDeEspera::Indices, guardada);
    acceso.Tabla(guardada.tabla).RegeneraIndices([&aviso](zdir) {
        aviso.Sigue();
        return true;
    });
}

static QStringList GetClavesUnicas(const ZCMapObjeto* tabla)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    QStringList claves;
    for (int k = 0; k < diseno->NumeroIndices(); ++k)
        if (diseno->BuscaIndice(k)->tipo == tiClaveUnica)
            claves.append(diseno->BuscaIndice(k)->id.GetTexto());
    return claves;
}

void ZCInstancias::RegeneraPendientes(ZCConexion& conexion)
{
    const ZCBaseDatos::ConMemoria conMemoria(m_servidor.base, conexion);
    // Keys may read other tables: all of them are there now.
    for (const TablaGuardada* guardada : qAsConst(m_porRegenerar))
        Regenera(conexion, *guardada);
    if (m_totales) { // masters are found by the indexes
        ZCAccesoDatos acceso(m_servidor, conexion, {});
        // The order matters: links come first, then the last values, which totals may add up, and
        // then the totals. Each step answers with what it has changed, for the search of keys
        // below.
        m_enlaces->Pon(acceso);
        QSet<const ZCMapObjeto*> cambiados = m_ultimos->Pon(acceso); // which others may add up
        cambiados += m_totales->Pon(acceso, m_consulta->conserva);
        for (const auto& tabla : m_tablas) {
            // The keys computed above were made from the values before this. Where they read one
            // that has changed, they are computed a second time.
            if (cambiados.isEmpty() || !SusClavesLeen(tabla.first, cambiados))
                continue;
            Regenera(conexion, *tabla.second);
            // CompruebaClavesNuevas goes through this list, so a table whose layout has not
            // changed must be put on it to be checked at all.
            if (!m_porRegenerar.contains(tabla.second.get()))
                m_porRegenerar.append(tabla.second.get());
            // Other values can make old unique keys collide as well, so all of them are checked,
            // not just the new ones. Names that are in the list twice by now are dropped there.
            m_clavesNuevas[tabla.second->id] += GetClavesUnicas(tabla.first);
        }
    }
    // Repeated keys are looked for first, so a trial reports them instead of the totals.
    CompruebaClavesNuevas(conexion);
    if (m_totales)
        CompruebaTotales();
}

void ZCInstancias::CompruebaTotales() const
{
    const CambiosInstalacion totales = m_totales->GetCambios();
    // A trial answers with the totals as they have come out. Whoever is asked gets what is unread
    // among the records and the totals together, and without questions nothing stands in the way.
    const CambiosInstalacion porLeer = m_consulta->prueba     ? totales
                                       : m_consulta->pregunta ? GetPorLeer(m_leidos + totales, m_consulta->leidos)
                                                              : CambiosInstalacion();
    // A trial ends here even with an empty list, since the exception is what makes ConfirmaCajas
    // undo the write. Instala turns it into its answer.
    if (m_consulta->prueba || !porLeer.isEmpty())
        throw NoSeInstala{porLeer};
    if (!m_consulta->pregunta)
        for (const ZCCambioInstalacion& total : totales)
            GetGestorMensajes()->Send(total.GetTexto());
}

void ZCInstancias::CompruebaClavesNuevas(ZCConexion& conexion)
{
    constexpr int lasPrimeras = 10;
    CambiosInstalacion repetidas;
    for (const TablaGuardada* guardada : qAsConst(m_porRegenerar)) {
        ZCAccesoDatos acceso(m_servidor, conexion, {});
        const ZCServerTabla& tabla = acceso.Tabla(guardada->tabla);
        // Without an installation, as when formulas come to give other values, there is nobody to refuse it to.
        const bool instala = m_clavesNuevas.contains(guardada->id);
        // An installation checks the keys that are new or may have changed their values; otherwise
        // every unique key of the table is looked at.
        QStringList claves = instala ? m_clavesNuevas.value(guardada->id) : GetClavesUnicas(guardada->tabla);
        claves.removeDuplicates();
        const auto anota = [&](const ZCCambioInstalacion& repetida) {
            if (instala)
                repetidas.append(repetida);
            else
                SendMensajeError(repetida.GetTexto(), ZCGestorMensajes::Aviso);
        };
        for (const QString& clave : qAsConst(claves)) {
            const ZCIdentificadorPrimario id(clave);
            const int k = tabla.GetDiseno()->PosicionIndice(id);
            quint32 vacias = 0;
            QStringList fichas;
            for (const auto& par : tabla.BuscaRepetidas(k, lasPrimeras, vacias))
                fichas.append(tabla.GetTextoFicha(par.second) + QStringLiteral(" = ") + tabla.GetTextoFicha(par.first));
            ZCCambioInstalacion repetida;
            repetida.tipo = ZCCambioInstalacion::ClaveRepetida;
            repetida.tabla = NombreVisible(guardada->tabla);
            repetida.campo = NombreVisible(guardada->tabla->GetObjeto(moIndice, id));
            // One key can lead to two entries: one with the pairs that share a value, and one for
            // the records that have nothing there. Both are built in the same variable, so the
            // second overwrites text and count of the first, which has been noted by then.
            if (!fichas.isEmpty()) {
                repetida.texto = fichas.join(QLatin1Char('\n'));
                repetida.registros = quint32(fichas.size());
                anota(repetida);
            }
            // A single empty record shares its key with no other. With 3 of them the entry says 3
            // and carries the condition that would keep such records out of the index.
            if (vacias > 1) {
                repetida.marca = CondicionSinVacias(*tabla.GetDiseno(), k);
                repetida.texto = QString::number(vacias);
                repetida.registros = vacias;
                anota(repetida);
            }
        }
    }
    // Thrown only after all tables have been gone through, so that the answer names every repeated
    // key that was found and not just the first.
    if (!repetidas.isEmpty())
        throw NoSeInstala{repetidas};
}
