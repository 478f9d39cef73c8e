/*
 * Tells where the two sides of a database no longer fit together: the boxes that a copy holds for
 * one solution, and the other boxes. Repaso first opens the stored data boxes and notes their
 * tables by full id, then gives the links their form, and then reads the records of tables whose
 * links cross from one side to the other, comparing their keys with those of the master. Findings
 * go straight into the lists of EnlacesRestaurados, where an ErrorBase becomes a line in sinMirar.
 */
#include "server/EnlacesRestaurados.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/records/ZCFicha.h"
#include "server/CambiosDeRegistros.h"
#include "server/ConversionRegistros.h"
#include "server/ZCAlmacenCajas.h"

#include <QCoreApplication>
#include <QSet>

#include <memory>

namespace {

struct TablaRestaurada
{
    // Points into a box that Repaso::m_cajas owns, so it must not outlive the Repaso.
    const ZCMapObjeto* objeto = nullptr;
    bool deLaCopia = false;
    // Also names the table of its records: number 7 has them in main.r7.
    quint32 id = 0;
    QByteArray diseno; ///< in which its records lie
};

class Repaso
{
public:
    Repaso(ZCConexion& conexion, EnlacesRestaurados& hallados) : m_conexion(conexion), m_hallados(hallados) {}

    void Haz(const QString& solucion)
    {
        LeeCajas(solucion);
        QList<const ZCMapObjeto*> tablas;
        for (const TablaRestaurada& tabla : qAsConst(m_tablas))
            tablas.append(tabla.objeto);
        // Needs the whole of m_tablas, since a link may lead to a table whose box was opened
        // later. For an id that is not there, value() gives an entry whose objeto is null.
        DaFormaALosEnlaces(tablas, [this](const ZCIdentificadorRef& id) { return m_tablas.value(id).objeto; });
        for (const TablaRestaurada& tabla : qAsConst(m_tablas))
            try {
                // Caught inside the loop, so that an unreadable table costs one line and the next
                // are still looked at. Lines that its earlier fields have added stay. A master
                // that cannot be read is told under the name of the table that links to it.
                Mira(tabla);
            } catch (const ErrorBase&) {
                m_hallados.sinMirar.append(NombreVisible(tabla.objeto));
            }
    }

private:
    void LeeCajas(const QString& solucion)
    {
        m_deLaCopia = LeeTextos(m_conexion, QStringLiteral("SELECT id FROM copia.cajas WHERE sitio=?"), solucion);
        for (ZCConsulta filas(m_conexion, QStringLiteral("SELECT numero, caja, datos FROM main.instancias"));
             filas.Siguiente();) {
            const QString id = filas.Texto(1);
            if (ZCMapCaja::GetTipoCajaFromID(id) != ZCMapCaja::cajaDatos)
                continue;
            std::unique_ptr<ZCMapCaja> caja = ZCAlmacenCajas::Abre(id, filas.Bytes(2));
            if (!caja) {
                m_hallados.sinMirar.append(id);
                continue;
            }
            // A table that has a row here but no object in its box is left out, so a link to it
            // from the other side counts as one without a master.
            for (ZCConsulta suyas(m_conexion,
                                  QStringLiteral("SELECT id, tabla, diseno FROM main.tablas WHERE instancia=?"),
                                  filas.Numero(0));
                 suyas.Siguiente();)
                if (const ZCMapObjeto* tabla = caja->GetObjeto(moTabla, ZCIdentificadorPrimario(suyas.Texto(1))))
                    m_tablas.insert(tabla->GetFullID(),
                                    {tabla, m_deLaCopia.contains(id), quint32(suyas.Numero(0)), suyas.Bytes(2)});
            // The pointers noted above stay good, as only the ownership of the box moves.
            m_cajas.push_back(std::move(caja));
        }
    }

    /// Every record of a table, in the form that the table has.
    template<class F>
    void Recorre(const TablaRestaurada& tabla, F f)
    {
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla.objeto);
        // Records whose stored design equals that of the table are read as they lie. Others are
        // converted in memory, and nothing is written back.
        const bool igual = tabla.diseno == EscribeDiseno(GetDisenoGuardado(*diseno));
        ConversionRegistros conversion(LeeDiseno(tabla.diseno), tabla.objeto);
        // One record object serves for the whole table, so f has to take what it needs before it
        // returns.
        ZCRegistro registro(diseno);
        for (ZCConsulta filas(m_conexion, QStringLiteral("SELECT datos FROM main.r%1").arg(tabla.id));
             filas.Siguiente();) {
            ValoresConservados conservados;
            registro.Init(false);
            registro.SetBuffer(igual ? filas.Bytes(0) : conversion.Convierte(filas.Bytes(0), conservados));
            f(registro);
        }
    }

    const QSet<QByteArray>& GetCodigos(const TablaRestaurada& maestra)
    {
        auto codigos = m_codigos.find(maestra.id);
        if (codigos == m_codigos.end()) {
            QSet<QByteArray> suyos; // all of them, or none that anybody compares with
            Recorre(maestra, [&suyos](ZCRegistro& registro) {
                const int k = registro.GetDiseno().GetIndiceCodigo();
                // A record for which no key can be made adds nothing. A link with its code then
                // counts as lost, unless another record has that code.
                if (registro.CalcularClaves(k))
                    suyos.insert(registro.GetKeydirArray(k)->GetClave(0));
            });
            codigos = m_codigos.insert(maestra.id, suyos);
        }
        return *codigos;
    }

    void Mira(const TablaRestaurada& tabla)
    {
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla.objeto);
        for (int i = 0; i < diseno->NumeroCampos(); ++i) {
            const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
            QString idCaja;
            ZCIdentificadorPrimario id;
            campo.tablaEnlazada.Partir(idCaja, id);
            // The two ends must lie on different sides: a table of the copy (true) needs a
            // master's box outside it (false), and the other way round. Equal values mean a link
            // within one side.
            if (campo.enlace != cpMaestro || id.IsEmpty() || m_deLaCopia.contains(idCaja) == tabla.deLaCopia)
                continue;
            // One side may have got the table, or another name for it, after the copy was made.
            const auto maestra = m_tablas.constFind(campo.tablaEnlazada);
            const bool esta = maestra != m_tablas.cend();
            // Without the master its id stands in the message for its name, and the null pointer
            // makes each filled link count as lost.
            MiraEnlace(tabla, i, esta ? NombreVisible(maestra->objeto) : id.GetTexto(), esta ? &*maestra : nullptr);
            if (esta)
                MiraTotales(tabla, campo.id, maestra->objeto);
        }
    }

    void MiraEnlace(const TablaRestaurada& tabla, int i, const QString& aCual, const TablaRestaurada* maestra)
    {
        constexpr int losPrimeros = 10;
        const ZCDisenoTabla::Puntero suyo = maestra ? ZCDisenoTabla::De(maestra->objeto) : nullptr;
        // A master without an index of codes gives nothing to compare with, so its links are not
        // judged. Mira still asks for its totals.
        if (suyo && suyo->GetIndiceCodigo() < 0)
            return;
        const QSet<QByteArray> codigos = maestra ? GetCodigos(*maestra) : QSet<QByteArray>();
        int cuantos = 0;
        QStringList primeros;
        Recorre(tabla, [&](ZCRegistro& registro) {
            if (registro.IsEmpty(i))
                return;
            if (maestra) {
                // Without a key the condition of the index asks for more than a code.
                const QByteArray clave = ZCFicha::GetClaveDelMaestro(registro, i, suyo);
                if (clave.isEmpty() || codigos.contains(clave))
                    return;
            }
            ++cuantos;
            QString codigo;
            registro.GetCampo(i, codigo);
            // cuantos counts records, primeros different codes: 25 records with the same missing
            // code give 25 and a single code. From the eleventh code on, only the count grows.
            if (primeros.size() < losPrimeros && !primeros.contains(codigo))
                primeros.append(codigo);
        });
        if (cuantos)
            m_hallados.perdidos.append(
                QCoreApplication::translate("zserver", "%1, %2, a %4: %3 (%5)")
                    .arg(NombreVisible(tabla.objeto), NombreVisible(tabla.objeto->GetObjeto(
                                                          moCampo, ZCDisenoTabla::De(tabla.objeto)->GetCampo(i).id)))
                    .arg(cuantos)
                    .arg(aCual, primeros.join(QStringLiteral(", "))));
    }

    // Goes by the definitions alone, without reading records or sums, and runs whether links were
    // lost or not.
    void MiraTotales(const TablaRestaurada& tabla, const ZCIdentificadorPrimario& enlace, const ZCMapObjeto* maestra)
    {
        QList<const ZCMapObjeto*> actualizaciones;
        tabla.objeto->GetObjetos(moActualizacion, actualizaciones);
        // The comparison with enlace stands in the condition of the inner loop, so an update that
        // follows another link ends before its first component.
        for (const ZCMapObjeto* actualizacion : qAsConst(actualizaciones))
            for (int c = 0; GetCampoEnlazadoActualizacion(actualizacion) == enlace &&
                            c < NumeroComponentesActualizacion(actualizacion);
                 ++c)
                if (const ZCMapObjeto* total = maestra->GetObjeto(
                        moCampo, GetIDCampoComponenteActualizacion(GetComponenteActualizacion(actualizacion, c))))
                    m_hallados.totales.append(
                        QCoreApplication::translate("zserver", "%1, %2, con lo que dice %3")
                            .arg(NombreVisible(maestra), NombreVisible(total), NombreVisible(tabla.objeto)));
    }

    ZCConexion& m_conexion;
    EnlacesRestaurados& m_hallados;
    QStringList m_deLaCopia; ///< boxes
    std::vector<std::unique_ptr<ZCMapCaja>> m_cajas;
    QMap<ZCIdentificadorRef, TablaRestaurada> m_tablas;
    QMap<quint32, QSet<QByteArray>> m_codigos;
};

} // namespace

EnlacesRestaurados::EnlacesRestaurados(ZCConexion& conexion, const QString& solucion)
{
    try {
        // The lists of the object under construction exist by now, so Repaso can fill them. An
        // error outside the search of a single table, as from the query on main.instancias, ends
        // the search but not the constructor: the caller keeps what was found until then.
        Repaso(conexion, *this).Haz(solucion);
    } catch (const ErrorBase& error) {
        sinMirar.append(error.texto);
    }
}
