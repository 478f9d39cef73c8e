/*
 * Works out what becomes of the stored tables, fields and variables when a new version of their
 * cajas replaces the installed one, and writes the result to the database. The constructor reads
 * what is stored and pairs it with the new definitions: tables first, then fields, then variables,
 * and at last the fields that begin with values of others. The pairs stay in m_tablas and
 * m_variables as a name before and a name after, and nothing is stored until Escribe is called.
 * What has no counterpart gets an Aparcado name, by which a later version can find it again.
 * GetVersion hands the same pairs on as successors.
 */
#include "server/ZCRelevo.h"

#include "core/formula/FormulaCompilada.h"
#include "core/formula/FormulaNombres.h"
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/kinds/Variable.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapCaja.h"
#include "core/records/VersionSiguiente.h"
#include "server/TablaGuardada.h"
#include "server/ZCBaseDatos.h"

#include <QSet>

#include <algorithm>

namespace {

// The class of a field that holds an object. SonCompatibles lets it go with nothing but itself.
const QString& deObjeto = Aparcado::deObjeto;
/// Of a link to a table that has no records yet.
const QString aTablaNueva = QStringLiteral("n");

/// A table, field or variable of one of the versions.
struct Pieza
{
    QString caja; ///< empty for fields
    // The mark decides first and the name only for what is left over. A stored field that the
    // installed version does not know has its name as its mark.
    QString marca, nombre;
    // Empty for a plain value or a link whose table is not found, `deObjeto`, `aTablaNueva`, or
    // the number of the stored table to which the field links. See ClaseCampo.
    QString clase; ///< of fields
    // Of the table, field or variable, according to what is paired. UnePorNombre asks for the same
    // one, UnePorMarca does not look at it.
    int tipo = 0;
    bool aparcada = false; ///< the installed version does not have it
};

/// Finds for each new piece the old one that it has been.
class Parejas
{
public:
    // Holds references to both lists and sizes its own by them, so they must be complete by now
    // and outlive this object.
    Parejas(const QVector<Pieza>& viejas, const QVector<Pieza>& nuevas)
        : m_viejas(viejas), m_nuevas(nuevas), m_deNueva(nuevas.size(), -1), m_tomada(viejas.size(), false)
    {
        // More than one old piece may carry the same mark, as with tables of related cajas, hence
        // the multi-hash.
        for (int v = 0; v < viejas.size(); ++v)
            m_porMarca.insert(viejas.at(v).marca, v);
    }

    // Does not look whether either side is paired already; the callers do that. A second call for
    // the same new piece would leave its former partner marked as taken, though nothing leads to
    // it.
    void Une(int nueva, int vieja)
    {
        m_deNueva[nueva] = vieja;
        m_tomada[vieja] = true;
    }
    /// Those with the same mark, and what the installed version has before the rest.
    template<class F>
    void UnePorMarca(F valen)
    {
        // Two rounds over the new pieces. If old piece 0 is parked and old piece 1 is installed,
        // both with the mark of new piece 0, the first round takes 1, and the second passes over
        // the new piece because it has its partner. With one round, the order in the hash would
        // decide.
        for (const bool aparcadas : {false, true})
            for (int n = 0; n < m_nuevas.size(); ++n)
                for (auto v = m_porMarca.constFind(m_nuevas.at(n).marca);
                     m_deNueva.at(n) < 0 && v != m_porMarca.cend() && v.key() == m_nuevas.at(n).marca; ++v)
                    if (!m_tomada.at(*v) && m_viejas.at(*v).aparcada == aparcadas &&
                        valen(m_viejas.at(*v), m_nuevas.at(n)))
                        Une(n, *v);
    }
    /// Those left over on both sides that have the same name and type, but for new ones that come back.
    void UnePorNombre(const QSet<QString>& vuelven = {})
    {
        // The first free old piece wins. A new one in `vuelven` is left alone: values parked under
        // its mark wait for it, and a namesake with another mark must not take its place.
        for (int n = 0; n < m_nuevas.size(); ++n)
            for (int v = 0; m_deNueva.at(n) < 0 && !vuelven.contains(m_nuevas.at(n).marca) && v < m_viejas.size();
                 ++v) {
                const Pieza &vieja = m_viejas.at(v), &nueva = m_nuevas.at(n);
                if (!m_tomada.at(v) && !vieja.aparcada && vieja.nombre == nueva.nombre && vieja.caja == nueva.caja &&
                    vieja.tipo == nueva.tipo && ZCRelevo::SonCompatibles(vieja.clase, nueva.clase))
                    Une(n, v);
            }
    }

    // -1 when the new piece has no old one.
    int DeNueva(int nueva) const { return m_deNueva.at(nueva); }
    bool EstaTomada(int vieja) const { return m_tomada.at(vieja); }

private:
    // By the same indexes as m_tomada and m_deNueva, so neither list may change its order while
    // the pairs are in use.
    const QVector<Pieza>&m_viejas, &m_nuevas;
    QVector<int> m_deNueva;
    QVector<bool> m_tomada;
    QMultiHash<QString, int> m_porMarca;
};

QString Nombre(const ZCMapObjeto* objeto) { return objeto->GetIdentificador().GetTexto(); }

/// On the way from one name to the other.
QString DePaso(quint32 n) { return QStringLiteral(">%1").arg(n); }

// Calls `cambia` in two rounds, so that no name is given while another still has it. With A to B
// and B to A, the first round makes them >0 and >1, and the second makes >0 into B and >1 into A.
// In a single round, the rows of A would fall together with those of B.
template<class F>
void Renombra(const QMap<QString, QString>& nombres, F cambia)
{
    quint32 n = 0;
    for (auto it = nombres.cbegin(); it != nombres.cend(); ++it, ++n)
        if (it.key() != it.value())
            cambia(it.key(), DePaso(n));
    // The count starts again and also runs over names that stay as they are, so that an entry gets
    // the same number in both rounds.
    n = 0;
    for (auto it = nombres.cbegin(); it != nombres.cend(); ++it, ++n)
        if (it.key() != it.value())
            cambia(DePaso(n), it.value());
}

/// A name for what goes that none of the others has.
template<class Esta>
QString Aparca(QString marca, const QString& nombre, const QString& clase, Esta esta)
{
    // Lengthens the mark until the whole name is free: if M and M' are in use, it becomes M''. The
    // name found is not noted here; that is up to the caller.
    while (esta(Aparcado(marca, nombre, clase).GetTexto()))
        marca += QLatin1Char('\'');
    return Aparcado(marca, nombre, clase).GetTexto();
}

} // namespace

bool ZCRelevo::SonCompatibles(const QString& clase, const QString& otra)
{
    // Equal classes go together, and an empty one goes with any but that of objects. So "12" fits
    // "12" and "", but neither "15" nor "n": the numbers that a link holds would otherwise be read
    // as records of another table.
    return clase == otra || (clase != deObjeto && otra != deObjeto && (clase.isEmpty() || otra.isEmpty()));
}

const ZCMapObjeto* ZCRelevo::BuscaCampo(const ZCMapObjeto* tabla, const QString& marca)
{
    const auto campos = GetSubObjetos(tabla, moCampo);
    // Compares with MarcaONombre, so a field without a mark can be found by its name. Gives the
    // first that fits.
    const auto suyo = std::find_if(campos.begin(), campos.end(),
                                   [&marca](const ZCMapObjeto* campo) { return MarcaONombre(campo) == marca; });
    return suyo == campos.end() ? nullptr : *suyo;
}

const ZCMapObjeto* ZCRelevo::GetCampo(const ZCMapObjeto* tabla, const QString& guardado)
{
    // Null, too, for a table that is not there and for a parked name, which no definition has.
    // Callers rely on this to pass tabla.vieja or tabla.nueva unchecked.
    return tabla && !Aparcado::Es(guardado) ? tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(guardado)) : nullptr;
}

ZCRelevo::ZCRelevo(ZCConexion& conexion, const Cajas& cajas, const Respuestas& respuestas) : m_cajas(cajas)
{
    {
        // The block ends both queries before the pairing begins, which uses the same connection.
        ZCConsulta filas(conexion, QStringLiteral("SELECT id, instancia, tabla, diseno FROM tablas ORDER BY id"));
        while (filas.Siguiente()) {
            Tabla tabla;
            tabla.id = filas.Numero(0);
            // Before and after are the same at first. A table that finds no counterpart and need
            // not give way is thus left as it is by Escribe.
            tabla.instancia = tabla.instanciaAhora = filas.Numero(1);
            tabla.nombre = tabla.nombreAhora = filas.Texto(2);
            tabla.diseno = LeeDiseno(filas.Bytes(3));
            const auto caja = m_cajas.find(GetIdCaja(tabla.instancia));
            if (caja != m_cajas.end() && caja->second.antes && !Aparcado::Es(tabla.nombre))
                tabla.vieja = caja->second.antes->GetObjeto(moTabla, ZCIdentificadorPrimario(tabla.nombre));
            // Tables without an installed definition meet here under the null key, which goes
            // again below.
            m_viejas[tabla.vieja] = tabla.id;
            m_tablas.push_back(tabla);
        }
        // The row with n=0 tells something of the field itself, those above it belong to records.
        // A field with MAX(n)=0 therefore has no kept values, and does not get into conValores.
        ZCConsulta conservados(conexion,
                               QStringLiteral("SELECT tabla, campo, MAX(n) FROM conservados GROUP BY tabla, campo"));
        while (conservados.Siguiente())
            for (Tabla& tabla : m_tablas)
                if (tabla.id == conservados.Numero(0)) {
                    // From the name under which the values are kept now to the one that they will
                    // have. EmparejaCampos changes the second.
                    tabla.conservados.insert(conservados.Texto(1), conservados.Texto(1));
                    if (conservados.Numero(2))
                        tabla.conValores.insert(conservados.Texto(1));
                }
    }
    m_viejas.erase(nullptr);
    // The tables must all be paired before the fields: ClaseCampo names the target of a link by
    // its stored number, and for the new version it finds that in m_nuevas, which is filled here.
    EmparejaTablas(conexion, respuestas);
    for (Tabla& tabla : m_tablas)
        EmparejaCampos(tabla, respuestas);
    EmparejaVariables(conexion);
    // Comes last, since it builds on GetVersion, which reads the pairs of tables and fields.
    MiraTraspasos(conexion, respuestas);
}

const QString& ZCRelevo::GetIdCaja(quint32 instancia) const
{
    // What is returned for an instance that no caja has. Static, since the caller gets a
    // reference.
    static const QString ninguna;
    const auto caja = std::find_if(m_cajas.begin(), m_cajas.end(),
                                   [instancia](const auto& c) { return c.second.instancia == instancia; });
    return caja == m_cajas.end() ? ninguna : caja->first;
}

bool ZCRelevo::SonParientes(const QString& caja, const QString& otra) const
{
    // Follows the inheritance through any number of steps, in the installed and in the new
    // version. A caja is related to itself, and to those above and below it. Two that merely
    // inherit from the same third one are not related.
    const auto hereda = [this](const QString& de, const QString& buscada) {
        QStringList porVer{de};
        // By index, as the list grows while it is read. An id goes in once, so a circle comes to
        // an end; one that is not in m_cajas counts as an ancestor but leads no further.
        for (int i = 0; i < porVer.size(); ++i) {
            const auto esta = m_cajas.find(porVer.at(i));
            if (esta == m_cajas.end())
                continue;
            for (const ZCMapCaja* version : {esta->second.antes, esta->second.ahora})
                for (const QString& id : version ? version->GetIDCajasHeredadas() : QStringList())
                    if (!porVer.contains(id))
                        porVer.append(id);
        }
        return porVer.contains(buscada);
    };
    return hereda(caja, otra) || hereda(otra, caja);
}

const ZCRelevo::Tabla* ZCRelevo::GetTabla(const ZCMapObjeto* nueva) const
{
    // `nueva` must not be null: a table that goes has null there, and the first such would be
    // found.
    const auto tabla =
        std::find_if(m_tablas.begin(), m_tablas.end(), [nueva](const Tabla& t) { return t.nueva == nueva; });
    return tabla == m_tablas.end() ? nullptr : &*tabla;
}

void ZCRelevo::EmparejaTablas(ZCConexion& conexion, const Respuestas& respuestas)
{
    // Index v means the same in `viejas` and m_tablas, and index n the same in `nuevas` and
    // `tablas`. The answers of `respuestas` go first, then marks within one caja, then marks among
    // related ones, and names at the end. A pair once made is not undone by a later step.
    QVector<Pieza> viejas, nuevas;
    for (Tabla& tabla : m_tablas) {
        Pieza pieza;
        pieza.caja = GetIdCaja(tabla.instancia);
        pieza.aparcada = !tabla.vieja;
        pieza.nombre = tabla.nombre;
        if (tabla.vieja) {
            pieza.marca = MarcaCompleta(tabla.vieja);
            pieza.tipo = GetTipoTabla(tabla.vieja);
        } else if (Aparcado::Es(tabla.nombre)) {
            pieza.marca = Aparcado(tabla.nombre).marca;
        } else { // it went before that had a name of its own
            pieza.marca = pieza.caja + QLatin1Char('@') + tabla.nombre;
        }
        tabla.marca = pieza.marca;
        viejas.append(pieza);
    }
    QList<const ZCMapObjeto*> tablas;
    for (const auto& caja : m_cajas) {
        // The list keeps the tables of the former cajas, so the loop below goes on where `nuevas`
        // has ended. The new version of a caja must be there; it is not tested for null.
        caja.second.ahora->GetObjetos(moTabla, tablas);
        while (nuevas.size() < tablas.size()) {
            const ZCMapObjeto* tabla = tablas.at(nuevas.size());
            nuevas.append({caja.first, MarcaCompleta(tabla), Nombre(tabla), {}, GetTipoTabla(tabla), false});
        }
    }

    Parejas parejas(viejas, nuevas);
    for (int n = 0; n < nuevas.size() && !respuestas.renombres.isEmpty(); ++n) {
        // An answer leads from "caja@name" of the new table to the number of the stored one.
        // Without an answer the text is empty and equals no number.
        const QString id = respuestas.renombres.value(nuevas.at(n).caja + QLatin1Char('@') + nuevas.at(n).nombre);
        // `elegida` is the table of the answer, `suya` the one that would have been paired by its
        // mark if nobody had answered.
        int elegida = -1, suya = -1;
        for (int v = 0; v < viejas.size(); ++v) {
            if (QString::number(m_tablas[size_t(v)].id) == id)
                elegida = v;
            else if (viejas.at(v).marca == nuevas.at(n).marca && !viejas.at(v).aparcada)
                suya = v;
        }
        // An answer is passed over if it names no stored table or one already taken, and also if
        // the table with the same mark has records: these would lose their place to the chosen
        // one.
        if (elegida < 0 || parejas.EstaTomada(elegida) ||
            (suya >= 0 && CuentaFichas(conexion, m_tablas[size_t(suya)].id)))
            continue;
        parejas.Une(n, elegida);
        // It has no records, as the test above has shown, so Escribe may delete it whatever
        // `conserva` says.
        if (suya >= 0)
            m_tablas[size_t(suya)].sobra = true;
    }
    // The same caja goes before related ones, for a mark can be found in several of them, and a
    // table should not take the records of its relative while its own are there.
    parejas.UnePorMarca([](const Pieza& vieja, const Pieza& nueva) { return vieja.caja == nueva.caja; });
    parejas.UnePorMarca(
        [this](const Pieza& vieja, const Pieza& nueva) { return SonParientes(vieja.caja, nueva.caja); });
    parejas.UnePorNombre();

    for (int n = 0; n < nuevas.size(); ++n) {
        const Pieza& nueva = nuevas.at(n);
        const int v = parejas.DeNueva(n);
        if (v >= 0) {
            Tabla& tabla = m_tablas[size_t(v)];
            tabla.nueva = tablas.at(n);
            tabla.nombreAhora = nueva.nombre;
            tabla.instanciaAhora = m_cajas.at(nueva.caja).instancia;
            m_nuevas[tabla.nueva] = tabla.id;
            continue;
        }
        // The new table has found no stored one, but a related caja that does not change still has
        // its mark. The caja and the table are noted, and if there are several, the last one
        // stays.
        for (const Pieza& vieja : qAsConst(viejas))
            if (vieja.marca == nueva.marca && vieja.caja != nueva.caja && !vieja.aparcada &&
                SonParientes(vieja.caja, nueva.caja) && m_cajas.at(vieja.caja).antes == m_cajas.at(vieja.caja).ahora) {
                // The calls of at() above cannot fail: an old piece that is not parked has a
                // definition, and that came from a caja in m_cajas.
                m_antes = vieja.caja;
                m_tablaDeAntes = nueva.nombre;
            }
    }
    // Instance and name in one text, as "3CLIENTES" for instance 3. `nombres` has what is in use
    // afterwards, `deNuevas` what the new version needs.
    QSet<QString> nombres, deNuevas;
    for (const Tabla& tabla : m_tablas)
        if (!tabla.sobra)
            nombres.insert(QString::number(tabla.instanciaAhora) + tabla.nombreAhora);
    for (const Pieza& nueva : qAsConst(nuevas))
        deNuevas.insert(QString::number(m_cajas.at(nueva.caja).instancia) + nueva.nombre);
    for (size_t v = 0; v < m_tablas.size(); ++v) {
        Tabla& tabla = m_tablas[v];
        const QString instancia = QString::number(tabla.instancia);
        // A table that the installed version has and the new one lacks is parked. One that already
        // lacked its definition keeps its name until an answer sends it away or a new table of the
        // same instance needs that name.
        if (tabla.nueva || tabla.sobra || Aparcado::Es(tabla.nombre) ||
            (!tabla.vieja && !respuestas.idas.contains(QString::number(tabla.id)) &&
             !deNuevas.contains(instancia + tabla.nombre)))
            continue;
        tabla.nombreAhora = Aparca(viejas.at(int(v)).marca, tabla.nombre, {},
                                   [&](const QString& nombre) { return nombres.contains(instancia + nombre); });
        // So that the next table to be parked cannot get the same name.
        nombres.insert(instancia + tabla.nombreAhora);
    }
}

// Fields

const ZCMapObjeto* ZCRelevo::BuscaObjeto(EMITipoMapObjeto tipo, const ZCIdentificadorRef& ref, bool ahora) const
{
    QString idCaja;
    ZCIdentificadorPrimario id;
    // Splits the reference into the caja and the identifier within it. The result is null if the
    // caja is unknown, does not have that version, or lacks the object there.
    ref.Partir(idCaja, id);
    const auto caja = m_cajas.find(idCaja);
    const ZCMapCaja* version = caja == m_cajas.end() ? nullptr : ahora ? caja->second.ahora : caja->second.antes;
    return version ? version->GetObjeto(tipo, id) : nullptr;
}

QString ZCRelevo::ClaseCampo(const ZCMapObjeto* campo, bool ahora) const
{
    if (::GetTipoCampo(campo) == tcObjeto)
        return deObjeto;
    const EMITipoCampoPuntero enlace = ::GetTipoCampoPuntero(campo);
    // The other kinds of field hold no record number of a stored table, so their class is empty
    // and leaves the choice to mark, name and type.
    if (enlace != cpMaestro && enlace != cpIndirectoReal)
        return QString();
    const ZCMapObjeto* tabla = BuscaObjeto(moTabla, GetIDTablaEnlazada(campo), ahora);
    if (!tabla)
        return QString();
    // A stored table has one number in both versions. A link to table 12 has the class "12" before
    // and after, even if that table is renamed in the same step.
    const auto& numeros = ahora ? m_nuevas : m_viejas;
    const auto numero = numeros.find(tabla);
    // The table has a definition but no stored number. Such a link must not be paired with one
    // that holds record numbers of a known table.
    return numero == numeros.end() ? aTablaNueva : QString::number(numero->second);
}

void ZCRelevo::EmparejaCampos(Tabla& tabla, const Respuestas& respuestas)
{
    // Stays equal to the stored design if neither version has the table.
    tabla.disenoAhora = tabla.diseno;
    if (!tabla.vieja && !tabla.nueva)
        return;
    QVector<Pieza> viejas, nuevas;
    for (const CampoGuardado& campo : qAsConst(tabla.diseno)) {
        // What can be said without a definition: the name serves as the mark, and of the class one
        // knows no more than whether it is an object. `aparcada` is false for parked fields as
        // well, so UnePorNombre can find them by their former name.
        Pieza pieza{{}, campo.nombre, campo.nombre, campo.tipo == tcObjeto ? deObjeto : QString(), campo.tipo, false};
        if (Aparcado::Es(campo.nombre)) {
            const Aparcado aparcado(campo.nombre);
            pieza = {{}, aparcado.marca, aparcado.nombre, aparcado.clase, campo.tipo, false};
        } else if (const ZCMapObjeto* viejo = GetCampo(tabla.vieja, campo.nombre)) {
            pieza.marca = MarcaONombre(viejo);
            pieza.clase = ClaseCampo(viejo, false);
        }
        // Same index as in tabla.diseno and tabla.disenoAhora, which the steps below rely on.
        viejas.append(pieza);
    }
    QList<const ZCMapObjeto*> campos;
    // When the table goes, `nuevas` stays empty, and the fields that are not parked yet are parked
    // below.
    if (tabla.nueva)
        for (int i = 0; i < ::NumeroCampos(tabla.nueva); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.nueva, i);
            // A field without length is not paired, so what may be stored under its name is
            // treated as having no counterpart.
            if (!::GetLongitudCampo(campo))
                continue;
            campos.append(campo);
            nuevas.append(
                {{}, MarcaONombre(campo), Nombre(campo), ClaseCampo(campo, true), ::GetTipoCampo(campo), false});
        }

    Parejas parejas(viejas, nuevas);
    const QString suyos = tabla.nueva ? tabla.nueva->GetFullID().GetTexto() + QLatin1Char('.') : QString();
    // The stored field that an answer gives to new field n. For table 7, "7.PRECIO" yields PRECIO,
    // and "17.PRECIO" yields nothing, because it belongs to another table.
    const auto elegido = [&](int n) {
        const QString id = respuestas.renombres.value(suyos + nuevas.at(n).nombre);
        const QString prefijo = QString::number(tabla.id) + QLatin1Char('.');
        return id.startsWith(prefijo) ? id.mid(prefijo.size()) : QString();
    };
    for (int n = 0; n < nuevas.size(); ++n)
        for (int v = 0; v < viejas.size(); ++v)
            if (tabla.diseno.at(v).nombre == elegido(n) && !parejas.EstaTomada(v))
                parejas.Une(n, v);
    parejas.UnePorMarca(
        [](const Pieza& vieja, const Pieza& nueva) { return SonCompatibles(vieja.clase, nueva.clase); });
    // Marks of new fields for which there are kept values under a parked name. They are held back
    // from the pairing by name, so that their own values can return instead of those of a
    // namesake.
    QSet<QString> vuelven;
    for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it) {
        if (!Aparcado::Es(it.key()))
            continue;
        const Aparcado aparcado(it.key());
        for (const Pieza& nueva : qAsConst(nuevas))
            if (nueva.marca == aparcado.marca && SonCompatibles(nueva.clase, aparcado.clase))
                vuelven.insert(nueva.marca);
    }
    parejas.UnePorNombre(vuelven);

    // From the stored name of a field to its next one. It takes in the paired ones first and then
    // those parked below; a field that was parked and stays so is missing from it.
    QMap<QString, QString> nombres;
    for (int n = 0; n < nuevas.size(); ++n)
        if (parejas.DeNueva(n) >= 0)
            nombres.insert(tabla.diseno.at(parejas.DeNueva(n)).nombre, nuevas.at(n).nombre);
    const auto ocupado = [&tabla](const QString& nombre) { return tabla.conservados.contains(nombre); };
    for (int v = 0; v < viejas.size(); ++v) {
        QString& nombre = tabla.disenoAhora[v].nombre;
        if (parejas.EstaTomada(v))
            nombre = nombres.value(nombre);
        else if (!Aparcado::Es(nombre)) {
            // `nombre` refers into disenoAhora and is overwritten in the next line, while the map
            // needs the stored name.
            const QString antes = nombre;
            nombre = Aparca(viejas.at(v).marca, viejas.at(v).nombre, viejas.at(v).clase, ocupado);
            nombres.insert(antes, nombre);
        }
    }
    // Kept values go with their field, and come back with it.
    QSet<QString> devueltos;
    // First round: what is kept for a field follows its new name. Where that includes values of
    // records, the name goes into `devueltos`, so that the second round adds no others to them.
    for (auto it = tabla.conservados.begin(); it != tabla.conservados.end(); ++it)
        if (nombres.contains(it.key())) {
            *it = nombres.value(it.key());
            if (tabla.conValores.contains(it.key()))
                devueltos.insert(*it);
        }
    // Second round: parked values whose field got no new name above look for a new field, by an
    // answer or else by mark and class. The first field that fits gets them, and a field gets them
    // from one source at most.
    for (auto it = tabla.conservados.begin(); it != tabla.conservados.end(); ++it) {
        if (!Aparcado::Es(it.key()) || nombres.contains(it.key()))
            continue;
        const Aparcado aparcado(it.key());
        for (int n = 0; n < nuevas.size(); ++n) {
            const bool pedido = elegido(n) == it.key();
            const int v = parejas.DeNueva(n); // into one that stays as it is nothing comes back
            // A field that goes on with the same type and class has its values already. Unless an
            // answer asks for it, nothing kept is put into it.
            const bool sigue =
                v >= 0 && viejas.at(v).tipo == nuevas.at(n).tipo && viejas.at(v).clase == nuevas.at(n).clase;
            if ((pedido || (!sigue && nuevas.at(n).marca == aparcado.marca &&
                            SonCompatibles(nuevas.at(n).clase, aparcado.clase))) &&
                !devueltos.contains(nuevas.at(n).nombre)) {
                if (respuestas.idas.contains(QStringLiteral("%1.%2").arg(tabla.id).arg(it.key()))) {
                    // What has been computed there stays, in later versions, too: no mark nor name finds this again.
                    *it = Aparca(aparcado.marca + QLatin1Char('\''), {}, aparcado.clase, ocupado);
                    break;
                }
                *it = nuevas.at(n).nombre;
                devueltos.insert(*it);
                // Tells that the table gets values back, which its design alone does not show.
                tabla.devuelve = true;
                break;
            }
        }
    }
}

// True when a field takes a name that the stored design already had. With fields A and B, renaming
// A to B gives true, as does a swap, while renaming A to C gives false. Both designs have the same
// length and order, so index i is the same field in both.
bool ZCRelevo::Tabla::HeredaNombres() const
{
    QSet<QString> antes;
    for (const CampoGuardado& campo : diseno)
        antes.insert(campo.nombre);
    for (int i = 0; i < diseno.size(); ++i)
        if (diseno.at(i).nombre != disenoAhora.at(i).nombre && antes.contains(disenoAhora.at(i).nombre))
            return true;
    return false;
}

VersionSiguiente ZCRelevo::GetVersion() const
{
    VersionSiguiente::Cajas cajas;
    // A caja whose two versions are the same object has no part in the change.
    for (const auto& caja : m_cajas)
        if (caja.second.antes != caja.second.ahora)
            cajas.insert(caja.first, caja.second.ahora);
    VersionSiguiente version(cajas);
    for (const Tabla& tabla : m_tablas) {
        if (!tabla.vieja || tabla.vieja == tabla.nueva)
            continue;
        // tabla.nueva may be null, which says that the table goes. Likewise a field with a parked
        // name gets null in the loop below.
        version.SetSucesor(tabla.vieja, tabla.nueva);
        for (int i = 0; tabla.nueva && i < tabla.diseno.size(); ++i)
            if (const ZCMapObjeto* viejo = GetCampo(tabla.vieja, tabla.diseno.at(i).nombre))
                version.SetSucesor(viejo, GetCampo(tabla.nueva, tabla.disenoAhora.at(i).nombre));
        // tabla.estrenan is still empty when MiraTraspasos calls this, so there such a field still
        // has its successor. In a version fetched after the constructor it has none.
        for (const Estreno& estreno : tabla.estrenan) // whoever reads it finds something else
            if (estreno.antes)
                version.SetSucesor(estreno.antes, nullptr);
    }
    return version;
}

// Fields that begin with what their "Traspaso de campo" says

namespace {

/// What a name of the next version means in the installed one: the field that it was, or one that goes. Null when it is
/// new.
const ZCMapObjeto* GetCampoDeAntes(const ZCMapObjeto* vieja, const QString& nombre, const VersionSiguiente& version)
{
    const ZCIdentificadorPrimario id = LeeIdentificadorFormula(nombre);
    const ZCMapObjeto* nueva = version.GetSucesor(vieja);
    // Null if the table itself goes. Then the name can only mean a field of the installed table
    // with that same name.
    const ZCMapObjeto* ahora = nueva ? nueva->GetObjeto(moCampo, id) : nullptr;
    for (const ZCMapObjeto* campo : GetSubObjetos(vieja, moCampo))
        if (ahora && version.GetSucesor(campo) == ahora)
            return campo;
    if (const ZCMapObjeto* suyo = ahora ? ZCRelevo::BuscaCampo(vieja, ahora->GetMarca()) : nullptr)
        return suyo; // which begins anew, under another name perhaps
    // A namesake counts unless it has become another field. If A is renamed to B and a new A is
    // added, then A of the next version is not the installed A, whose successor is B, and the
    // result is null.
    const ZCMapObjeto* tocayo = vieja->GetObjeto(moCampo, id);
    return ahora && tocayo && version.GetSucesor(tocayo) ? nullptr : tocayo;
}

/// The formula with other names for fields. `busca` says how the next one of a path is called, from its table and name,
/// and gives the table behind it. The first path that it does not know is `falta`, and keeps its name.
template<class F>
QString CambiaCampos(const QString& formula, const ZCMapObjeto* tabla, QString& falta, F busca)
{
    FormulaNombres nombres(formula);
    while (nombres.Siguiente()) {
        // Names of another class begin with no table, so the loop below leaves them untouched.
        const ZCMapObjeto* suya = nombres.GetClase() == LexicoFormula::campo ? tabla : nullptr;
        int inicio = 0;
        for (const QString& nombre : nombres.GetRuta()) {
            if (!suya) // behind a link to a fixed list
                break;
            QString otro;
            suya = busca(suya, nombre, otro);
            if (otro.isEmpty()) {
                // An empty name is how `busca` says that it does not know the field. The table
                // behind it is unknown then, too, so the rest of the path cannot be followed.
                if (falta.isEmpty())
                    falta = nombres.GetNombre();
                break;
            }
            nombres.Cambia(inicio, nombre.size(), otro);
            // Advances by the old length and the separator, not by the length of the new name: in
            // a path of AB and CDE, the second part begins at 3 whatever AB has become.
            inicio += nombre.size() + 1;
        }
    }
    return nombres.GetTexto();
}

/// The formula with the names of the installed version. What that does not have is `falta`, and keeps its name.
ZCFormula GetFormulaDeAntes(const ZCFormula& formula, const ZCMapObjeto* vieja, const VersionSiguiente& version,
                            QString& falta)
{
    return ZCFormula(CambiaCampos(formula.GetTexto(), vieja, falta,
                                  [&version](const ZCMapObjeto* tabla, const QString& nombre, QString& suyo) {
                                      const ZCMapObjeto* campo = GetCampoDeAntes(tabla, nombre, version);
                                      // Stays empty for a field that is new, which CambiaCampos
                                      // reports as `falta`.
                                      suyo = campo ? Nombre(campo) : QString();
                                      return campo ? GetMapTablaEnlazada(campo) : nullptr;
                                  }));
}

/// The one that somebody has typed: the identifier, or the name that he sees.
const ZCMapObjeto* BuscaCampoEscrito(const ZCMapObjeto* tabla, const QString& escrito)
{
    const QString dicho = escrito.trimmed();
    if (dicho.isEmpty()) // as the names of many fields are
        return nullptr;
    // The identifier goes before the visible name, so a field whose visible name is the identifier
    // of another does not hide that one.
    if (const ZCMapObjeto* suyo = tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(dicho.toUpper())))
        return suyo;
    const auto campos = GetSubObjetos(tabla, moCampo);
    const auto suyo = std::find_if(campos.begin(), campos.end(), [&dicho](const ZCMapObjeto* campo) {
        return !campo->GetNombre().compare(dicho, Qt::CaseInsensitive);
    });
    return suyo == campos.end() ? nullptr : *suyo;
}

} // namespace

bool ZCRelevo::SeEscribe(const ZCMapObjeto* campo) const
{
    // Whether the field has a stored value of its own that can be filled. Totals are known from
    // m_totales, so MiraTraspasos must have filled that before.
    return GetLongitudCampo(campo) && GetTipoCampo(campo) != tcObjeto &&
           GetTipoCampoPuntero(campo) != cpIndirectoReal && !m_totales.contains(campo);
}

QString ZCRelevo::GetTraspaso(const ZCMapObjeto* campo, bool ahora) const
{
    // Gives the instruction in a form that can be compared between versions and stored: "=" and
    // the typed name in small letters, or ":" and the formula with marks in place of field names.
    // Renaming a field that has a mark thus does not make the instruction look new. Empty if there
    // is none.
    QString viejo, nada;
    const ZCFormula* formula = nullptr;
    const ZCMapObjeto* tabla = campo->GetObjetoPadre();
    if (!GetTraspasoDeCampo(tabla, campo->GetIdentificador(), viejo, &formula))
        return QString();
    if (!formula)
        return QLatin1Char('=') + viejo.trimmed().toLower();
    const auto busca = [&](const ZCMapObjeto* suya, const QString& nombre, QString& marca) -> const ZCMapObjeto* {
        const ZCMapObjeto* leido = suya->GetObjeto(moCampo, LeeIdentificadorFormula(nombre));
        marca = leido ? MarcaONombre(leido) : QString();
        // Links must be followed in the version to which the formula belongs, as the other one may
        // lead them to a different table.
        return leido ? BuscaObjeto(moTabla, GetIDTablaEnlazada(leido), ahora) : nullptr;
    };
    return QLatin1Char(':') + CambiaCampos(formula->GetTextoCompacto(), tabla, nada, busca);
}

QString ZCRelevo::GetQueEs(const ZCMapObjeto* campo, bool ahora) const
{
    // Says what the values mean, so that two versions can be compared: the fixed list, the mark of
    // the linked table, or the number of the type. A link whose table is not found falls back to
    // its type.
    if (GetTipoCampoPuntero(campo) == cpEstatica)
        return GetIDTablaEstaticaEnlazada(campo).GetTexto();
    const ZCMapObjeto* tabla =
        GetTipoCampoPuntero(campo) == cpMaestro ? BuscaObjeto(moTabla, GetIDTablaEnlazada(campo), ahora) : nullptr;
    // Types numbered below tcAlfaUtf16 are raised to it, so a change among them does not count as
    // a change of meaning.
    return tabla ? MarcaCompleta(tabla)
                 : QString::number(std::max<int>(::GetTipoCampo(campo), tcAlfaUtf16)); // a text in any alphabet
}

void ZCRelevo::MiraTraspasos(ZCConexion& conexion, const Respuestas& respuestas)
{
    // Made once, before any table has its `estrenan`, so fields that go on can still be recognised
    // by their successor in MiraTraspaso.
    const VersionSiguiente version = GetVersion();
    // The totals of all tables must be known before the first field is looked at, since SeEscribe
    // leaves them out.
    for (const Tabla& tabla : m_tablas)
        for (const Sumando& sumando : tabla.nueva ? version.GetSumandos(tabla.nueva) : QVector<Sumando>())
            m_totales.insert(sumando.total);
    for (Tabla& tabla : m_tablas) {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            continue;
        // The same key as in EmparejaCampos. Where an answer has chosen the origin of a field, its
        // instruction is not followed.
        const QString suyos = tabla.nueva->GetFullID().GetTexto() + QLatin1Char('.');
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla.nueva, moCampo))
            if (SeEscribe(campo) && !respuestas.renombres.contains(suyos + Nombre(campo))) // else somebody knows better
                MiraTraspaso(conexion, tabla, campo, version);
        // After the fields, because it asks whether they are in tabla.estrenan.
        MiraPasos(conexion, tabla);
    }
}

/// Whether links of other tables find its record by the field.
static bool EsDelCodigo(const ZCMapObjeto* campo)
{
    // A table without such an index gives an empty list, and so false.
    const ZCMapObjeto* codigo = GetIndiceCodigo(campo->GetObjetoPadre());
    const ZCSublista partes = codigo ? GetSubObjetos(codigo, moParteIndice) : ZCSublista();
    return std::any_of(partes.begin(), partes.end(),
                       [campo](const ZCMapObjeto* parte) { return GetCampoParte(parte) == campo->GetIdentificador(); });
}

// Decides whether a field of the new version is to begin with what its instruction says. The
// outcome is an entry in tabla.estrenan, a name in tabla.sinEstrenar for one that keeps what it
// has, or nothing if there is no instruction or it is not new.
void ZCRelevo::MiraTraspaso(ZCConexion& conexion, Tabla& tabla, const ZCMapObjeto* campo,
                            const VersionSiguiente& version)
{
    QString viejo, dicho;
    const ZCFormula *formula = nullptr, *dicha = nullptr;
    const QString nombre = Nombre(campo);
    if (!GetTraspasoDeCampo(tabla.nueva, campo->GetIdentificador(), viejo, &formula) ||
        (!formula && viejo.trimmed().isEmpty()))
        return;
    const auto campos = GetSubObjetos(tabla.vieja, moCampo);
    const auto seguido = std::find_if(campos.begin(), campos.end(),
                                      [&](const ZCMapObjeto* antes) { return version.GetSucesor(antes) == campo; });
    // True if the records already have a value for this field. Otherwise `antes` may still be an
    // installed field with the same mark that could not be paired, or null.
    const bool sigue = seguido != campos.end();
    const ZCMapObjeto* antes = sigue ? *seguido : BuscaCampo(tabla.vieja, MarcaONombre(campo)); // it led elsewhere
    Estreno estreno;
    // Both kinds of instruction are read against the installed table, where the values are. What
    // cannot be found there goes into `falta`, and the entry is made all the same.
    if (formula)
        estreno.formula = GetFormulaDeAntes(*formula, tabla.vieja, version, estreno.falta);
    else if (const ZCMapObjeto* suyo = BuscaCampoEscrito(tabla.vieja, viejo); suyo && GetTipoCampo(suyo) != tcObjeto)
        estreno.viejo = suyo;
    else
        estreno.falta = viejo.trimmed();
    estreno.dicho = GetTraspaso(campo, true);
    // Makers leave old ones in place.
    if (antes && ((sigue && estreno.viejo == antes) || GetTraspaso(antes, false) == estreno.dicho ||
                  (formula && GetTraspasoDeCampo(tabla.vieja, antes->GetIdentificador(), dicho, &dicha) && dicha &&
                   *formula == *dicha)))
        return;
    // Looks up the map from its second side: the name under which something is kept now that will
    // belong to this field. Empty if there is nothing.
    const QString tenia = tabla.conservados.key(nombre);
    // Escribe has stored the instruction in the row n=0 of the field. If it is the same text, it
    // was carried out in an earlier version and the field has been away since.
    estreno.otraVez = !tenia.isEmpty() && LeeDelCampo(conexion, tabla.id, tenia).valor.GetTexto() == estreno.dicho;
    const QHash<zdir, ValorConservado> valores =
        Aparcado::Es(tenia) ? LeeConservados(conexion, tabla.id, tenia) : QHash<zdir, ValorConservado>();
    // Zeros do not count as written. If the kept values are nothing else, they are no reason to
    // prefer them to the instruction.
    const bool escrito = std::any_of(valores.cbegin(), valores.cend(), [](const ValorConservado& conservado) {
        return !ValorConservado::EsCero(conservado.valor);
    });
    if (sigue && estreno.otraVez)
        return;
    // The field goes on and means the same, or links find records by it. Its present values stay,
    // and the name is noted as one whose instruction was not followed.
    if (sigue && (EsDelCodigo(campo) || GetQueEs(antes, false) == GetQueEs(campo, true))) {
        tabla.sinEstrenar.append(nombre);
        return;
    }
    // Set only for a field that goes on. GetVersion then gives it no successor, although a new
    // field has its place.
    estreno.antes = sigue ? antes : nullptr;
    // Must follow the comparison for `otraVez`. With an empty text Escribe notes nothing, so the
    // instruction is recorded just for fields that the installed version did not have.
    if (antes)
        estreno.dicho.clear();
    // The kept values come back in place of new ones if they hold something or the instruction was
    // carried out before. A field that goes on has values of its own, which give way only if it
    // was a formula.
    if ((escrito || estreno.otraVez) && (!sigue || EsCampoFormula(GetTipoCampo(antes))))
        estreno.vuelve = tenia;
    tabla.estrenan.insert(nombre, estreno);
}

/// What it was, and what it has become since.
static QStringList GetPasos(const ValorConservado& delCampo, const QString& queEs)
{
    // Follows the chain in `antes`: with M1 to M2 and M2 to M3, a field that is M1 now yields M1,
    // M2, M3. The loop ends because the chain has no circle, which Escribe sees to when it adds a
    // step.
    QStringList pasos{queEs};
    while (delCampo.antes.contains(pasos.last()))
        pasos.append(delCampo.antes.value(pasos.last()).GetTexto());
    return pasos;
}

void ZCRelevo::MiraPasos(ZCConexion& conexion, Tabla& tabla) const
{
    const auto anota = [&](const QString& antes, const QString& ahora, const ZCMapObjeto* viejo) {
        const ZCMapObjeto* nuevo = GetCampo(tabla.nueva, ahora);
        // `viejo` is null for kept values without an installed field, `nuevo` for a field that
        // goes; the side that is missing is an empty text. Escribe records only changes that have
        // both.
        CampoQuePasa pasa{viejo ? GetQueEs(viejo, false) : QString(), nuevo ? GetQueEs(nuevo, true) : QString(), {}};
        if (pasa.de == pasa.a)
            return;
        if (nuevo)
            pasa.seLlamo = GetPasos(LeeDelCampo(conexion, tabla.id, antes), pasa.a);
        // The table also gets values back if the changed field begins anew or has kept values,
        // even when EmparejaCampos brought none from elsewhere.
        tabla.devuelve |= nuevo && (tabla.estrenan.contains(ahora) || tabla.conValores.contains(antes));
        tabla.pasan.insert(ahora, pasa);
    };
    // Kept values before the fields of the design: both may lead to the same name, and the later
    // insertion, which knows the former meaning, replaces the other.
    for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it)
        if (Aparcado::Es(it.key()) && !Aparcado::Es(*it))
            anota(it.key(), *it, nullptr);
    for (int i = 0; i < tabla.diseno.size(); ++i)
        if (const ZCMapObjeto* viejo = GetCampo(tabla.vieja, tabla.diseno.at(i).nombre))
            anota(tabla.diseno.at(i).nombre, tabla.disenoAhora.at(i).nombre, viejo);
}

// Unique keys

namespace {

/// Whether a formula reads a field, behind a link perhaps, that no longer holds all that it held, so that two records
/// may have become alike.
bool LeeCortados(const ZCMapObjeto* tabla, const ZCFormula& formula, const VersionSiguiente& version)
{
    const QVector<const ZCMapObjeto*> leidos = GetLeidos(tabla, formula.GetCompilada());
    return std::any_of(leidos.cbegin(), leidos.cend(), [&version](const ZCMapObjeto* leido) {
        const ZCMapObjeto* ahora = leido->GetTipo() == moCampo ? version.GetSucesor(leido) : nullptr;
        // Two codes ABCDE and ABCDF in a field of 5 are both ABCD once it has 4, so a shorter
        // field counts as cut. So does one with fewer decimals, without its sign, or of another
        // type, where the lengths do not tell enough. A field that goes gives false here.
        return ahora && ahora != leido && GetLongitudCampo(leido) &&
               (GetTipoCampo(ahora) != GetTipoCampo(leido) || GetLongitudCampo(ahora) < GetLongitudCampo(leido) ||
                GetDecimalesCampo(ahora) < GetDecimalesCampo(leido) || GetSignoCampo(ahora) < GetSignoCampo(leido));
    });
}

bool SonLaMisma(const ZCDisenoIndice& vieja, const ZCDisenoTabla& antes, const ZCDisenoIndice& nueva,
                const ZCDisenoTabla& ahora, const VersionSiguiente& version)
{
    // It is not enough that the formulas correspond after renaming: if a field in them was cut,
    // records that differed under the old key may be equal under the new one.
    const auto misma = [&](const ZCFormula& a, const ZCFormula& b) {
        return version.EsLaMisma(antes.GetTabla(), a, b) && !LeeCortados(antes.GetTabla(), a, version);
    };
    // Turns a part that names a field into the formula "#" and its name. Parts given by a field
    // and by a formula can then be compared alike, with renamed fields taken into account.
    const auto lee = [](const ZCDisenoParte& parte, const ZCDisenoTabla& tabla) {
        const ZCDisenoTabla::Campo* campo = tabla.BuscaCampo(parte.campo);
        return campo ? ZCFormula(QLatin1Char('#') + campo->id.GetTexto()) : parte.formula;
    };
    // The order of the parts matters, and a different number of them makes the keys different.
    return vieja.tipo == nueva.tipo && misma(vieja.condicion, nueva.condicion) &&
           std::equal(vieja.partes.cbegin(), vieja.partes.cend(), nueva.partes.cbegin(), nueva.partes.cend(),
                      [&](const ZCDisenoParte& a, const ZCDisenoParte& b) {
                          return misma(lee(a, antes), lee(b, ahora)) && a.tipo == b.tipo && a.longitud == b.longitud &&
                                 a.decimales == b.decimales && a.signo == b.signo;
                      });
}

} // namespace

// Gives the unique keys of the new version that no index of the installed one already stands for,
// so nothing shows yet that the stored records fulfil them. A table that is missing on one side
// has none.
QStringList ZCRelevo::GetClavesNuevas(const Tabla& tabla, const VersionSiguiente& version)
{
    QStringList claves;
    if (!tabla.vieja || !tabla.nueva)
        return claves;
    const ZCDisenoTabla::Puntero antes = ZCDisenoTabla::De(tabla.vieja), ahora = ZCDisenoTabla::De(tabla.nueva);
    for (int k = 0; k < ahora->NumeroIndices(); ++k) {
        const ZCDisenoIndice& nueva = *ahora->BuscaIndice(k);
        // Indexes of another type count as present, since they demand nothing of the records.
        bool esta = nueva.tipo != tiClaveUnica;
        for (int v = 0; v < antes->NumeroIndices() && !esta; ++v)
            esta = SonLaMisma(*antes->BuscaIndice(v), *antes, nueva, *ahora, version);
        if (!esta)
            claves.append(nueva.id.GetTexto());
    }
    return claves;
}

// Variables

void ZCRelevo::EmparejaVariables(ZCConexion& conexion)
{
    // As with the tables, index v means the same in `viejas` and m_variables.
    QVector<Pieza> viejas, nuevas;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT DISTINCT variable FROM variables ORDER BY variable"));
        while (filas.Siguiente()) {
            const QString id = filas.Texto(0), idCaja = id.section(QLatin1Char('@'), 0, 0);
            const auto caja = m_cajas.find(idCaja);
            // Variables of a caja that takes no part get no entry, so Escribe does not touch their
            // rows.
            if (caja == m_cajas.end())
                continue;
            // Counts as parked until the installed definition is found, with the whole id as its
            // mark. UnePorNombre passes over it in that case.
            Pieza pieza{idCaja, id, id.mid(idCaja.size() + 1), {}, 0, true};
            const ZCMapObjeto* vieja =
                caja->second.antes && !Aparcado::Es(pieza.nombre)
                    ? caja->second.antes->GetObjeto(moVariable, ZCIdentificadorPrimario(pieza.nombre))
                    : nullptr;
            if (vieja) {
                pieza.marca = MarcaCompleta(vieja);
                pieza.tipo = GetTipoVariable(vieja);
                pieza.aparcada = false;
            } else if (Aparcado::Es(pieza.nombre)) {
                pieza.marca = Aparcado(pieza.nombre).marca;
            }
            viejas.append(pieza);
            // The id afterwards is the same at first, and stays so for one that is parked already
            // and finds no counterpart.
            m_variables.append({id, id});
        }
    }
    for (const auto& caja : m_cajas) {
        QList<const ZCMapObjeto*> variables;
        caja.second.ahora->GetObjetos(moVariable, variables);
        for (const ZCMapObjeto* variable : qAsConst(variables))
            nuevas.append(
                {caja.first, MarcaCompleta(variable), Nombre(variable), {}, GetTipoVariable(variable), false});
    }
    Parejas parejas(viejas, nuevas);
    parejas.UnePorMarca([](const Pieza& vieja, const Pieza& nueva) { return vieja.caja == nueva.caja; });
    parejas.UnePorMarca(
        [this](const Pieza& vieja, const Pieza& nueva) { return SonParientes(vieja.caja, nueva.caja); });
    parejas.UnePorNombre();
    QSet<QString> nombres;
    for (const Pieza& vieja : qAsConst(viejas))
        nombres.insert(vieja.caja + QLatin1Char('@') + vieja.nombre);
    // The new id is put together from the new caja, so a variable can move to a related one
    // together with its value.
    for (int n = 0; n < nuevas.size(); ++n)
        if (parejas.DeNueva(n) >= 0)
            m_variables[parejas.DeNueva(n)].ahora = nuevas.at(n).caja + QLatin1Char('@') + nuevas.at(n).nombre;
    // Unlike a table, a variable without an installed definition is parked even if nobody needs
    // its name.
    for (int v = 0; v < viejas.size(); ++v)
        if (!parejas.EstaTomada(v) && !Aparcado::Es(viejas.at(v).nombre)) {
            const QString caja = viejas.at(v).caja + QLatin1Char('@');
            m_variables[v].ahora =
                caja + Aparca(viejas.at(v).marca, viejas.at(v).nombre, {},
                              [&](const QString& nombre) { return nombres.contains(caja + nombre); });
        }
}

// The database

static bool SeBorra(const ZCRelevo::Tabla& tabla, bool conserva) { return tabla.sobra || (tabla.SeVa() && !conserva); }

// Carries out what the constructor has found. Without `conserva`, what goes in this step is
// deleted instead of parked. Tables marked `sobra` are deleted either way.
void ZCRelevo::Escribe(ZCConexion& conexion, bool conserva) const
{
    // In two steps, since names may be swapped.
    for (const Tabla& tabla : m_tablas) {
        // Deleting and moving aside must be done for all tables before the first one gets its new
        // name below, which may belong to one that comes later in the list.
        if (SeBorra(tabla, conserva))
            BorraTablaGuardada(conexion, tabla.id);
        else if (tabla.nombre != tabla.nombreAhora || tabla.instancia != tabla.instanciaAhora)
            ZCConsulta(conexion, QStringLiteral("UPDATE tablas SET tabla=? WHERE id=?"), DePaso(tabla.id), tabla.id);
    }
    for (const Tabla& tabla : m_tablas) {
        if (SeBorra(tabla, conserva))
            continue;
        // The designs are compared as they are stored, so a table that has changed in nothing
        // causes no write.
        const QByteArray diseno = EscribeDiseno(tabla.disenoAhora);
        if (tabla.nombre != tabla.nombreAhora || tabla.instancia != tabla.instanciaAhora ||
            diseno != EscribeDiseno(tabla.diseno))
            ZCConsulta(conexion, QStringLiteral("UPDATE tablas SET instancia=?, tabla=?, diseno=? WHERE id=?"),
                       tabla.instanciaAhora, tabla.nombreAhora, diseno, tabla.id);
        if (!tabla.nueva) // should it come back, it gets them anew
            BorraIndicesGuardados(conexion, tabla.id);
        Renombra(tabla.conservados, [&](const QString& de, const QString& a) {
            // What comes back to a field that is there has nothing else to say of it.
            ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=? AND n=0"), tabla.id,
                       a);
            ZCConsulta(conexion, QStringLiteral("UPDATE conservados SET campo=? WHERE tabla=? AND campo=?"), a,
                       tabla.id, de);
        });
        // Reads the row n=0 of the field, changes one part and writes it back, so that the rest of
        // it survives. It takes the new names, and so must come after the renaming above.
        const auto recuerda = [&](const QString& campo, const auto& cambia) {
            ValorConservado suyo = LeeDelCampo(conexion, tabla.id, campo);
            cambia(suyo);
            GuardaConservado(conexion, tabla.id, campo, 0, suyo);
        };
        // Fields that are parked in this step; those parked before have the same name in both
        // designs and are passed over.
        for (int i = 0; i < tabla.diseno.size(); ++i)
            if (const QString& nombre = tabla.disenoAhora.at(i).nombre;
                nombre != tabla.diseno.at(i).nombre && Aparcado::Es(nombre)) {
                if (!conserva) {
                    OlvidaConservados(conexion, tabla.id, nombre);
                    continue;
                }
                // One more than the highest record number: 42 if the last is 41, and 1 for an
                // empty table. No record that the table has at this moment reaches it, which
                // separates them from those added after the field went.
                const quint32 siguiente =
                    LeeNumero(conexion, QStringLiteral("SELECT COALESCE(MAX(n), 0) + 1 FROM r%1").arg(tabla.id));
                recuerda(nombre, [&](ValorConservado& suyo) { suyo.queda = ZCDato(siguiente); });
            }
        // MiraTraspaso compares this text when a later version brings the field back.
        for (auto estreno = tabla.estrenan.cbegin(); estreno != tabla.estrenan.cend(); ++estreno)
            if (!estreno->dicho.isEmpty())
                recuerda(estreno.key(), [&](ValorConservado& suyo) { suyo.valor = ZCDato(estreno->dicho); });
        for (auto pasa = tabla.pasan.cbegin(); pasa != tabla.pasan.cend(); ++pasa)
            if (!pasa->de.isEmpty() && !pasa->a.isEmpty())
                recuerda(pasa.key(), [&](ValorConservado& suyo) {
                    // Keeps the chain free of circles, on which GetPasos depends. After M1 to M2,
                    // a return from M2 to M1 first removes the step that begins at M1, and leaves
                    // only M2 to M1.
                    suyo.antes.remove(pasa->a);
                    suyo.antes.insert(pasa->de, ZCDato(pasa->a));
                });
    }
    QMap<QString, QString> variables;
    for (const Variable& variable : m_variables) {
        const auto ida = [](const QString& id) { return Aparcado::Es(id.section(QLatin1Char('@'), 1)); };
        // Concerns those that become parked now; one that was parked before is kept. The rows go
        // before the renaming, as another variable may take over the id.
        if (!conserva && ida(variable.ahora) && !ida(variable.antes))
            ZCConsulta(conexion, QStringLiteral("DELETE FROM variables WHERE variable=?"), variable.antes);
        else
            variables.insert(variable.antes, variable.ahora);
    }
    // Through passing names as well, since two variables may have swapped theirs.
    Renombra(variables, [&](const QString& de, const QString& a) {
        ZCConsulta(conexion, QStringLiteral("UPDATE variables SET variable=? WHERE variable=?"), a, de);
    });
}
