/*
 * Keeps the keys of the complex indices in tables c<id>, beside the records they are computed
 * from. A write notes its record in cambiadas; PonAlDia takes these notes in batches and has
 * PonClaves compute the keys of the primary records affected. Which those are is told by leidas,
 * where PonClaves notes what it read in other records. Prepara has to fill m_indices first, and
 * m_atrasado tells whether notes may be waiting.
 */
#include "server/ZCIndicesComplejos.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/records/Claves.h"
#include "core/store/ZCMapEstibador.h"
#include "server/Rechazo.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServidor.h"

// Changes handled in one batch. A batch with fewer means that none are left.
constexpr int deUnaVez = 500;

// Matches the stored indices with those of the design. One whose design is unchanged keeps its
// keys; a new or altered one is emptied and all its primary records are noted as changed.
void ZCIndicesComplejos::Prepara(ZCConexion& conexion)
{
    m_indices.clear();
    QSet<quint32> tablas;
    const auto anade = [&](const ZCMapObjeto* tabla) {
        if (const TablaGuardada* guardada = m_servidor.instancias.GetTabla(tabla))
            tablas.insert(guardada->id);
    };
    QList<const ZCMapObjeto*> objetos;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos())
        caja->GetObjetos(moIndiceComplejo, objetos);
    for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
        Indice indice;
        indice.primaria = GetEstibador()->GetObjeto(moTabla, GetTablaPrimariaIndiceComplejo(objeto));
        indice.buscada = GetEstibador()->GetObjeto(moTabla, GetTablaBusquedasIndiceComplejo(objeto));
        // Left out of m_indices, so if it was stored before, the loop at the end removes its table
        // and rows.
        if (!m_servidor.instancias.GetTabla(indice.primaria) || !m_servidor.instancias.GetTabla(indice.buscada))
            continue;
        indice.caja = objeto->GetCaja()->GetIdentificador();
        indice.diseno = std::make_shared<const ZCDisenoIndice>(ZCDisenoIndice::DeComplejo(objeto));
        anade(indice.primaria);
        QList<ZCIdentificadorRef> maestras;
        // Keys may take values from the master tables, so changes there have to be noted as well.
        GetAllTablasMaestras(indice.primaria, maestras);
        for (const ZCIdentificadorRef& ref : qAsConst(maestras))
            anade(GetEstibador()->GetObjeto(moTabla, ref));

        const QByteArray diseno = DisenoGuardado(*indice.diseno, indice.primaria);
        const QString nombre = objeto->GetFullID().GetTexto();
        quint32 id = 0;
        QByteArray antes;
        {
            ZCConsulta fila(conexion, QStringLiteral("SELECT id, diseno FROM complejos WHERE indice=?"), nombre);
            if (fila.Siguiente()) {
                id = fila.Numero(0);
                antes = fila.Bytes(1);
            }
        }
        // Gives 1 for an empty table. The row is inserted before the next index is looked at, so
        // two new ones do not get the same number.
        if (!id)
            id = LeeNumero(conexion, QStringLiteral("SELECT COALESCE(MAX(id), 0) + 1 FROM complejos"));
        indice.guardado = IndiceGuardado(id, false, 'c');
        if (antes != diseno) {
            conexion.Haz(m_servidor.base.Dialecto(
                QStringLiteral("CREATE TABLE IF NOT EXISTS c%1 (clave {bytes}, n {numero} NOT NULL, primario {numero}, "
                               "PRIMARY KEY (clave, primario)) {sinfila}")
                    .arg(id)));
            // PonClaves deletes by primario, which the primary key, led by clave, does not help to
            // find.
            conexion.Haz(QStringLiteral("CREATE INDEX IF NOT EXISTS c%1_primario ON c%1 (primario)").arg(id));
            Vacia(conexion, indice);
            ZCConsulta(conexion,
                       QStringLiteral("INSERT INTO complejos (id, indice, diseno) VALUES (?, ?, ?) "
                                      "ON CONFLICT (id) DO UPDATE SET diseno=excluded.diseno"),
                       id, nombre, diseno);
        }
        m_indices[id] = indice;
    }
    for (quint32 id : LeeNumeros(conexion, QStringLiteral("SELECT id FROM complejos"))) {
        if (m_indices.count(id))
            continue;
        // Should it come back, it would not know what has been written meanwhile.
        TiraTablaBase(conexion, 'c', id);
        ZCConsulta(conexion, QStringLiteral("DELETE FROM leidas WHERE indice=?"), id);
        ZCConsulta(conexion, QStringLiteral("DELETE FROM complejos WHERE id=?"), id);
    }
    // LaLeen reads these two under the same lock. The mark is set even if no design changed, since
    // cambiadas may still hold notes from an earlier run.
    const std::lock_guard<std::mutex> cierre(m_mutex);
    m_tablas = tablas;
    m_preparados = true;
    m_atrasado = true;
}

/// All records of the primary table count as changed.
void ZCIndicesComplejos::Vacia(ZCConexion& conexion, const Indice& indice)
{
    ZCConsulta(conexion, indice.guardado.vacia);
    ZCConsulta(conexion, QStringLiteral("DELETE FROM leidas WHERE indice=?"), indice.guardado.id);
    AnotaTodas(conexion, m_servidor.instancias.GetTabla(indice.primaria)->id);
}

void ZCIndicesComplejos::AnotaTodas(ZCConexion& conexion, quint32 tabla)
{
    // "WHERE true" keeps SQLite from reading the ON of the conflict clause as the condition of a
    // join. Records already noted are passed over.
    ZCConsulta(conexion, QStringLiteral("INSERT INTO cambiadas (tabla, n) SELECT %1, n FROM r%1 WHERE true "
                                        "ON CONFLICT (tabla, n) DO NOTHING")
                             .arg(tabla));
    m_atrasado = true;
}

// The same identifier may stand in several cajas, so both have to match. The reference is good
// until Prepara clears m_indices.
const ZCIndicesComplejos::Indice& ZCIndicesComplejos::Busca(quint32 instancia, const ZCIdentificadorPrimario& id) const
{
    ZCInstanciaDatos datos;
    if (m_servidor.instancias.Busca(instancia, datos))
        for (const auto& i : m_indices)
            if (i.second.diseno->id == id && i.second.caja == datos.m_idCaja)
                return i.second;
    throw Rechazo{ErrorZatp::errorIndiceDesconocido};
}

const ZCIndicesComplejos::Indice* ZCIndicesComplejos::Busca(const ZCMapObjeto* indice) const
{
    const QString caja = indice->GetCaja()->GetIdentificador();
    for (const auto& i : m_indices)
        if (i.second.diseno->id == indice->GetIdentificador() && i.second.caja == caja)
            return &i.second;
    return nullptr;
}

bool ZCIndicesComplejos::LaLeen(quint32 tabla)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Before Prepara nobody knows which tables matter, so all count as read and no change is lost.
    return !m_preparados || m_tablas.contains(tabla);
}

void ZCIndicesComplejos::CambianTodas(ZCConexion& conexion, quint32 tabla)
{
    if (LaLeen(tabla))
        AnotaTodas(conexion, tabla);
}

void ZCIndicesComplejos::Cambiada(ZCConexion& conexion, quint32 tabla, quint32 n)
{
    if (!LaLeen(tabla))
        return;
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO cambiadas (tabla, n) VALUES (?, ?) ON CONFLICT (tabla, n) DO NOTHING"),
               tabla, n);
    m_atrasado = true;
}

// Writes batch by batch, each confirmed on its own. With 1200 changes the batches are 500, 500 and
// 200, and the progress tells 41, 83 and 99, as 100 is held back. With exactly 500 a second, empty
// batch clears the mark.
void ZCIndicesComplejos::PonAlDia(const Progreso& progreso)
{
    const ZCMarchas::Marcha marcha(m_servidor.marchas);
    int total = 0, hechas = 0;
    while (m_atrasado) {
        // Lets waiting writers in between two batches.
        if (hechas)
            m_servidor.base.CedeElPaso();
        // What is lost is done again. Whoever finds somebody else at it waits for him here, and goes on behind him.
        ZCBaseDatos::Escritura escritura(m_servidor.base, ZCBaseDatos::Escritura::SinEsperar);
        ZCAccesoDatos acceso(m_servidor, escritura, {});
        if (progreso && !total)
            total = int(LeeNumero(escritura, QStringLiteral("SELECT COUNT(*) FROM cambiadas")));
        const int n = PonAlgunas(acceso);
        // Thrown before Confirma, so the notes in cambiadas outlive the batch and its records are
        // computed again.
        if (marcha.EstaParada()) // some key may have been computed by half
            throw Rechazo{ErrorZatp::errorProceso};
        escritura.Confirma();
        if (n < deUnaVez)
            m_atrasado = false; // while nobody else can write
        hechas += n;
        if (progreso && total)
            progreso(std::min(99, int(100 * qint64(hechas) / total)));
    }
}

// Works inside the caller's own write, which thus sees its own changes in the indices.
void ZCIndicesComplejos::PonAlDia(ZCAccesoDatos& acceso)
{
    // The mark stays: this write may yet be undone.
    while (PonAlgunas(acceso) == deUnaVez) {
    }
}

int ZCIndicesComplejos::PonAlgunas(ZCAccesoDatos& acceso)
{
    ZCConexion& conexion = acceso.GetConexion();
    QVector<QPair<quint32, quint32>> cambiadas;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT tabla, n FROM cambiadas LIMIT %1").arg(deUnaVez));
        while (filas.Siguiente())
            cambiadas.append({filas.Numero(0), filas.Numero(1)});
    }
    // A set, so a primary record touched by several changes of the batch is computed only once.
    QSet<QPair<quint32, quint32>> afectadas;
    for (const auto& cambiada : qAsConst(cambiadas)) {
        // A change in the primary table itself affects its own record, which leidas does not list.
        for (const auto& i : m_indices)
            if (m_servidor.instancias.GetTabla(i.second.primaria)->id == cambiada.first)
                afectadas.insert({i.first, cambiada.second});
        // A row with n=0 is met by a change of any record in its table.
        ZCConsulta filas(conexion, QStringLiteral("SELECT indice, primario FROM leidas WHERE tabla=? AND (n=? OR n=0)"),
                         cambiada.first, cambiada.second);
        while (filas.Siguiente())
            afectadas.insert({filas.Numero(0), filas.Numero(1)});
    }
    for (const auto& afectada : qAsConst(afectadas)) {
        const auto indice = m_indices.find(afectada.first);
        // leidas may name an index that is no longer in m_indices.
        if (indice != m_indices.end())
            PonClaves(acceso, indice->second, afectada.second);
    }
    // Deletes just the notes taken above, in the same write as the new keys, so both stand or fall
    // together.
    for (const auto& cambiada : qAsConst(cambiadas))
        ZCConsulta(conexion, QStringLiteral("DELETE FROM cambiadas WHERE tabla=? AND n=?"), cambiada.first,
                   cambiada.second);
    return cambiadas.size();
}

void ZCIndicesComplejos::PonClaves(ZCAccesoDatos& acceso, const Indice& indice, quint32 n)
{
    ZCConexion& conexion = acceso.GetConexion();
    const quint32 id = indice.guardado.id;
    // The old keys go first: a record that was deleted or no longer meets the condition must leave
    // none behind.
    ZCConsulta(conexion, QStringLiteral("DELETE FROM c%1 WHERE primario=?").arg(id), n);
    ZCConsulta(conexion, QStringLiteral("DELETE FROM leidas WHERE indice=? AND primario=?"), id, n);
    QSet<QPair<quint32, quint32>> leidas;
    // From here on acceso notes the records it reads in this local set, so the pointer has to be
    // taken back before the method ends.
    acceso.SetLecturas(&leidas);
    ZCServerFicha ficha(acceso, indice.primaria);
    ZCKeydirArray claves;
    if (ficha.Leer(n) && (indice.diseno->condicion.isEmpty() ||
                          !ficha.GetCalculador()->Calcular(indice.diseno->condicion).GetValor().IsZero()))
        CalculaClaves(*indice.diseno, ficha, claves);
    acceso.SetLecturas(nullptr);
    for (unsigned int i = 0; i < claves.count(); ++i)
        ZCConsulta(conexion,
                   QStringLiteral(
                       "INSERT INTO c%1 (clave, n, primario) VALUES (?, ?, ?) ON CONFLICT (clave, primario) DO NOTHING")
                       .arg(id),
                   claves.GetClave(i), claves.GetDir(i), n);
    const quint32 propia = m_servidor.instancias.GetTabla(indice.primaria)->id;
    // Noted even when no key came out: a condition that was false may turn true when one of these
    // records changes. The record itself is left out because PonAlgunas finds it through the
    // primary table.
    for (const auto& leida : qAsConst(leidas))
        if (leida != qMakePair(propia, n))
            ZCConsulta(conexion,
                       QStringLiteral("INSERT INTO leidas (indice, tabla, n, primario) VALUES (?, ?, ?, ?) "
                                      "ON CONFLICT (tabla, n, indice, primario) DO NOTHING"),
                       id, leida.first, leida.second, n);
}

// The braces end the first write before PonAlDia opens its own. Until that is done the index holds
// only part of its keys.
void ZCIndicesComplejos::Regenera(const Indice& indice, const Progreso& progreso)
{
    {
        ZCBaseDatos::Escritura escritura(m_servidor.base);
        Vacia(escritura, indice);
        escritura.Confirma();
    }
    PonAlDia(progreso);
}
