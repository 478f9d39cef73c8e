/*
 * Replaces the boxes of one solution in `main` by those of the attached database `copia`. It first
 * reads the copy and settles which instance number each box gets here, then removes or sets aside
 * what is in `main`, and last brings the rows over, with the numbers of instances and tables
 * exchanged on the way. The list of installed boxes made at the beginning carries both numbers of
 * each box through all the steps.
 */
#include "server/RestauraSolucion.h"

#include "core/model/Marcas.h"
#include "server/Aparcado.h"
#include "server/EnBytes.h"
#include "server/Esquema.h"
#include "server/ZCServidor.h"

namespace {

// Good for one run: LeeCopia adds to m_instaladas without emptying it, so a second Haz on the same
// object would handle its boxes twice.
class Restauracion
{
public:
    Restauracion(ZCServidor& servidor, ZCConexion& conexion, const QString& solucion)
        : m_servidor(servidor), m_conexion(conexion), m_solucion(solucion)
    {
    }

    void Haz()
    {
        ZCInstancias::RecuerdaNumeros(m_conexion);
        LeeCopia();
        for (const Instalada& instalada : qAsConst(m_instaladas)) {
            QuitaTablas(instalada);
            QuitaVariables(instalada);
            ZCConsulta(m_conexion, QStringLiteral("DELETE FROM main.instancias WHERE caja=?"), instalada.caja);
        }
        for (const QString& caja : qAsConst(m_cajas))
            ZCConsulta(m_conexion, QStringLiteral("DELETE FROM main.cajas WHERE id=?"), caja);
        ZCConsulta(m_conexion, QStringLiteral("DELETE FROM main.sitios WHERE nombre=?"), m_solucion);
        TraeTablas();
        for (const Instalada& instalada : qAsConst(m_instaladas)) {
            TraeInstancia(instalada);
            ZCConsulta(m_conexion, // by it clients that are still open know
                       QStringLiteral("INSERT INTO main.numeros (tabla, ultimo) VALUES (?, 1) "
                                      "ON CONFLICT (tabla) DO UPDATE SET ultimo=ultimo+1"),
                       instalada.caja);
            Trae(QStringLiteral("variables"), QStringLiteral("substr(variable, 1, instr(variable, '@') - 1)=?"),
                 instalada.caja);
        }
        // All boxes of the solution, also those that the copy has without an instance;
        // m_instaladas lacks these.
        for (const QString& caja : qAsConst(m_cajas))
            Trae(QStringLiteral("cajas"), QStringLiteral("id=?"), caja);
        Trae(QStringLiteral("sitios"), QStringLiteral("nombre=?"), m_solucion);
    }

private:
    // `enCopia` is for queries on `copia`, `numero` for those on `main`; they differ when the box
    // has another number here.
    struct Instalada
    {
        QString caja;
        quint32 enCopia = 0, numero = 0;
        // Null for a box of any other type, by which TraeInstancia chooses the class to read.
        std::shared_ptr<ZCMapCaja> version; ///< of data, as the copy has it
    };
    struct Tabla
    {
        quint32 id = 0;
        QString nombre;
    };

    void LeeCopia()
    {
        m_cajas = LeeTextos(m_conexion, QStringLiteral("SELECT id FROM copia.cajas WHERE sitio=?"), m_solucion);
        QMap<QString, quint32> aqui;
        for (ZCConsulta filas(m_conexion, QStringLiteral("SELECT caja, numero FROM main.instancias"));
             filas.Siguiente();)
            aqui.insert(filas.Texto(0), filas.Numero(1));
        QList<quint32> ocupados = aqui.values();
        quint32 ultimo = ZCInstancias::UltimoNumero(m_conexion, "instancias", "numero");
        for (ZCConsulta filas(m_conexion, QStringLiteral("SELECT caja, numero, datos FROM copia.instancias"));
             filas.Siguiente();) {
            Instalada instalada;
            instalada.caja = filas.Texto(0);
            if (!m_cajas.contains(instalada.caja))
                continue;
            instalada.enCopia = filas.Numero(1);
            // A box that is here keeps its number of here; another keeps that of the copy unless
            // it is taken. With A=3 and B=5 here and 5 as the last number, A is 3 whatever the
            // copy says, and a new C with 3 in the copy gets 6.
            instalada.numero = aqui.value(instalada.caja, instalada.enCopia);
            if (!aqui.contains(instalada.caja) && ocupados.contains(instalada.numero))
                instalada.numero = ++ultimo;
            // Counts the number as taken for the boxes that follow: if C has got 6, a new D with 6
            // in the copy gets 7.
            ocupados.append(instalada.numero);
            ultimo = qMax(ultimo, instalada.numero);
            const std::shared_ptr<ZCMapCaja> version = ZCAlmacenCajas::Abre(instalada.caja, filas.Bytes(2));
            if (!version) // the server would not start with it
                throw CajaDanada(instalada.caja);
            if (version->GetTipo() == ZCMapCaja::cajaDatos)
                instalada.version = version;
            m_instaladas.append(instalada);
        }
    }

    QVector<Tabla> GetTablas(const char* base, quint32 instancia)
    {
        QVector<Tabla> tablas;
        for (ZCConsulta filas(
                 m_conexion,
                 QStringLiteral("SELECT id, tabla FROM %1.tablas WHERE instancia=?").arg(QLatin1String(base)),
                 instancia);
             filas.Siguiente();)
            tablas.append({filas.Numero(0), filas.Texto(1)});
        return tablas;
    }

    /// How a table or variable waits for its return; one that waits already keeps its name. Empty without the object.
    static QString Apartado(const ZCMapCaja* caja, EMITipoMapObjeto kind, const QString& nombre)
    {
        if (Aparcado::Es(nombre))
            return nombre;
        const ZCMapObjeto* objeto = caja ? caja->GetObjeto(kind, ZCIdentificadorPrimario(nombre)) : nullptr;
        return objeto ? Aparcado(MarcaCompleta(objeto), nombre).GetTexto() : QString();
    }

    /// Away with those that the copy has, too.
    void QuitaTablas(const Instalada& instalada)
    {
        const QVector<Tabla> suyas = GetTablas("copia", instalada.enCopia);
        const ZCMapCaja* caja = m_servidor.instancias.GetCajaCargada(instalada.numero);
        for (const Tabla& tabla : GetTablas("main", instalada.numero)) {
            const QString apartada = Apartado(caja, moTabla, tabla.nombre);
            // The id finds a table that was renamed since the copy, the name one that was made
            // anew under another id. A table set aside in the copy already has the name that this
            // one would get.
            const bool esta = std::any_of(suyas.cbegin(), suyas.cend(), [&](const Tabla& suya) {
                return suya.id == tabla.id || suya.nombre == tabla.nombre || suya.nombre == apartada;
            });
            if (esta) {
                BorraTablaGuardada(m_conexion, tabla.id);
            } else if (!apartada.isEmpty()) {
                // The records stay under the same id; only the name tells that the table waits. A
                // table without an `apartada` is left as it is.
                BorraIndicesGuardados(m_conexion, tabla.id);
                ZCConsulta(m_conexion, QStringLiteral("UPDATE main.tablas SET tabla=? WHERE id=?"), apartada, tabla.id);
            }
        }
    }

    void QuitaVariables(const Instalada& instalada)
    {
        const ZCMapCaja* caja = m_servidor.instancias.GetCajaCargada(instalada.numero);
        const QString suyas = QStringLiteral("SELECT DISTINCT variable FROM main.variables WHERE "
                                             "substr(variable, 1, instr(variable, '@') - 1)=?");
        for (const QString& variable : LeeTextos(m_conexion, suyas, instalada.caja)) {
            const QString nombre = variable.section(QLatin1Char('@'), 1);
            const QString apartada = Apartado(caja, moVariable, nombre);
            const QString ahora = instalada.caja + QLatin1Char('@') + apartada;
            // The definition counts even where the copy stores no value: the variable had none
            // then and has none again. The second condition finds variables that the copy holds as
            // set aside, whose row would otherwise meet this one under the same name.
            const bool esta =
                (!Aparcado::Es(nombre) && instalada.version &&
                 instalada.version->GetObjeto(moVariable, ZCIdentificadorPrimario(nombre))) ||
                ZCConsulta(m_conexion, QStringLiteral("SELECT 1 FROM copia.variables WHERE variable=?"), ahora)
                    .Siguiente();
            if (esta || apartada.isEmpty())
                ZCConsulta(m_conexion, QStringLiteral("DELETE FROM main.variables WHERE variable=?"), variable);
            else if (ahora != variable)
                ZCConsulta(m_conexion, QStringLiteral("UPDATE main.variables SET variable=? WHERE variable=?"), ahora,
                           variable);
        }
    }

    void TraeTablas()
    {
        quint32 ultimo = ZCInstancias::UltimoNumero(m_conexion, "tablas", "id");
        for (const Instalada& instalada : qAsConst(m_instaladas))
            for (const Tabla& tabla : GetTablas("copia", instalada.enCopia)) {
                const bool libre =
                    !ZCConsulta(m_conexion, QStringLiteral("SELECT 1 FROM main.tablas WHERE id=?"), tabla.id)
                         .Siguiente();
                // An id taken here is replaced by the next after the last. With 20 as the last,
                // table 8 of the copy becomes 21 if 8 is taken; table 30 keeps its id if that is
                // free, and the next replaced one becomes 31.
                const quint32 id = libre ? tabla.id : ultimo + 1;
                ultimo = qMax(ultimo, id); // the copy may know later ones than this server
                // The records are in a table of their own, named r and the id, so a new id gives
                // it a new name, too: r8 of the copy fills r21.
                m_conexion.Haz(m_servidor.base.Dialecto(
                    QStringLiteral("CREATE TABLE main.r%1 (n {entero} PRIMARY KEY, datos {bytes} NOT NULL)").arg(id)));
                m_conexion.Haz(
                    QStringLiteral("INSERT INTO main.r%1 SELECT n, datos FROM copia.r%2").arg(id).arg(tabla.id));
                // This row also makes the id count as taken in the check of the next turn.
                Trae(QStringLiteral("tablas"), QStringLiteral("id=?"), tabla.id,
                     {{QStringLiteral("id"), id}, {QStringLiteral("instancia"), instalada.numero}});
                for (const char* suyas : {"contenidos", "conservados", "aportes"})
                    Trae(QLatin1String(suyas), QStringLiteral("tabla=?"), tabla.id, {{QStringLiteral("tabla"), id}});
            }
    }

    void TraeInstancia(const Instalada& instalada)
    {
        // Changes the number in the column only. The stored instance holds it as well, with those
        // of the boxes that it inherits from, and is therefore read, changed and written again
        // below.
        Trae(QStringLiteral("instancias"), QStringLiteral("caja=?"), instalada.caja,
             {{QStringLiteral("numero"), instalada.numero}});
        const std::unique_ptr<ZCInstancia> instancia(instalada.version ? static_cast<ZCInstancia*>(new ZCInstanciaDatos)
                                                                       : new ZCInstanciaApp);
        if (!DeBytes(LeeBytes(m_conexion, QStringLiteral("SELECT instancia FROM copia.instancias WHERE caja=?"),
                              instalada.caja),
                     *instancia))
            throw CajaDanada(instalada.caja);
        instancia->m_numero = instalada.numero;
        for (auto heredada = instancia->m_herencias.begin(); heredada != instancia->m_herencias.end(); ++heredada) {
            // Boxes of this restoration are looked up in the list first, since their rows may not
            // be in `main` yet; others have their number of here. A box found in neither keeps the
            // number of the copy.
            const auto suya = std::find_if(m_instaladas.cbegin(), m_instaladas.cend(),
                                           [&](const Instalada& i) { return i.caja == heredada.key(); });
            ZCConsulta fila(m_conexion, QStringLiteral("SELECT numero FROM main.instancias WHERE caja=?"),
                            heredada.key());
            if (suya != m_instaladas.cend())
                *heredada = suya->numero;
            else if (fila.Siguiente())
                *heredada = fila.Numero(0);
        }
        ZCConsulta(m_conexion, QStringLiteral("UPDATE main.instancias SET instancia=? WHERE numero=?"),
                   EnBytes(*instancia), instalada.numero);
    }

    /// Rows of the copy, with other numbers in some columns. An older copy may lack the table.
    template<class T>
    void Trae(const QString& tabla, const QString& cuales, const T& valor, const QMap<QString, quint32>& numeros = {})
    {
        // Only the columns of the copy are named, so a column that only `main` has gets its
        // default.
        const QStringList columnas =
            LeeTextos(m_conexion, QStringLiteral("SELECT name FROM pragma_table_info(?, 'copia')"), tabla);
        QStringList valores;
        // An exchanged column is selected as a constant, while the condition still sees the number
        // of the copy: with `tabla` given as 21 and 8 as the value, 21 is written for the rows
        // that have 8.
        for (const QString& columna : columnas)
            valores.append(numeros.contains(columna) ? QString::number(numeros.value(columna)) : columna);
        if (!columnas.isEmpty())
            ZCConsulta(m_conexion,
                       QStringLiteral("INSERT INTO main.%1 (%2) SELECT %3 FROM copia.%1 WHERE %4")
                           .arg(tabla, columnas.join(QLatin1Char(',')), valores.join(QLatin1Char(',')), cuales),
                       valor);
    }

    ZCServidor& m_servidor;
    ZCConexion& m_conexion;
    const QString m_solucion;
    QStringList m_cajas;
    QVector<Instalada> m_instaladas;
};

} // namespace

void RestauraSolucion(ZCServidor& servidor, ZCConexion& conexion, const QString& solucion)
{
    Restauracion(servidor, conexion, solucion).Haz();
}
