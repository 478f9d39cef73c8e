/*
 * Finds what the next version would read differently in the stored records, or lose from them, and
 * notes each finding as a ZCCambioInstalacion with a preset acceptance. GetCambiosDeRegistros has
 * the changed readings computed first; then Examen::Busca walks the tables and after them the
 * global variables, while Anota appends to one list. Within a table the steps share two working
 * sets that shrink on the way: new fields still free to take old values, and changed readings not
 * yet told. The order of the steps therefore decides the outcome, and an Examen serves for one
 * Busca.
 */
#include "server/CambiosDeRegistros.h"

#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCRunVariables.h"
#include "server/CalculadosRelevados.h"
#include "server/ConversionRegistros.h"
#include "server/EnBytes.h"
#include "server/LecturasCambiadas.h"
#include "server/LoQueSeLee.h"
#include "server/TablaGuardada.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCBaseDatos.h"

#include <QCoreApplication>

#include <algorithm>

QString NombreVisible(const ZCMapObjeto* objeto)
{
    return objeto->GetNombre().isEmpty() ? objeto->GetIdentificador().GetTexto() : objeto->GetNombre();
}

namespace {

// Order and number count: this std::equal gives false for lists of different length, so a table
// with one field more is no match.
bool MismaForma(const DisenoGuardadoTabla& a, const DisenoGuardadoTabla& b)
{
    return std::equal(a.cbegin(), a.cend(), b.cbegin(), b.cend(),
                      [](const CampoGuardado& x, const CampoGuardado& y) { return x.MismaForma(y); });
}

/// As clients read it, in the type that the variable has. Processes on the server get what has been written.
ZCDato ValorDeVariable(const ZCMapObjeto* variable, const QByteArray& guardado)
{
    const std::unique_ptr<ZCDato> suyo(ZCRunVariables::NewDato(variable));
    ZCDato valor;
    if (guardado.isEmpty() || !DeBytes(guardado, valor))
        return *suyo;
    if (suyo->GetTipo() == ZCDato::Texto)
        return valor.GetTextoConSiglo();
    suyo->SetValorOnly(valor);
    return *suyo;
}

/// Walks through what has changed, table by table.
class Examen
{
public:
    Examen(ZCConexion& conexion, const ZCRelevo& relevo, const ZCRelevo::Cajas& cajas,
           const CalculadosRelevados& calculados, const LecturasCambiadas& lecturas)
        : m_conexion(conexion), m_relevo(relevo), m_calculados(calculados), m_lecturas(lecturas)
    {
        for (const auto& caja : cajas)
            caja.second.ahora->GetObjetos(moTabla, m_nuevas);
    }

    CambiosInstalacion Busca()
    {
        // Three cases: no next version; a next one with stored records; a next one in memory,
        // which loses records only if the installed one stored them. A table that was in memory
        // and stays there needs nothing.
        for (const ZCRelevo::Tabla& tabla : m_relevo.GetTablas())
            if (!tabla.nueva)
                MiraIda(tabla);
            else if (!EnMemoria(tabla.nueva))
                MiraCampos(tabla);
            else if (tabla.vieja && !EnMemoria(tabla.vieja))
                AnotaQuitada(tabla);
        for (const ZCRelevo::Variable& variable : m_relevo.GetVariables())
            MiraVariable(variable);
        return m_cambios;
    }

private:
    void Anota(ZCCambioInstalacion::ETipo tipo, const QString& antes, const QString& ahora, const QString& tabla,
               const QString& campo, const QString& texto, quint32 registros, const QString& marca = {})
    {
        ZCCambioInstalacion cambio;
        cambio.tipo = tipo;
        cambio.antes = antes;
        cambio.ahora = ahora;
        cambio.tabla = tabla;
        cambio.campo = campo;
        cambio.texto = texto;
        cambio.registros = registros;
        cambio.marca = marca;
        // The preset follows from the type. Callers that know better correct it through
        // m_cambios.last() right after the call, so nothing may be appended in between.
        cambio.aceptado = cambio.EsPropuesta();
        m_cambios.append(cambio);
    }

    /// Each client begins an empty one of its own.
    static bool EnMemoria(const ZCMapObjeto* tabla) { return GetResidenciaTabla(tabla) == rtMemoria; }

    void AnotaQuitada(const ZCRelevo::Tabla& tabla)
    {
        if (const quint32 registros = CuentaFichas(m_conexion, tabla.id))
            Anota(ZCCambioInstalacion::TablaQuitada, QString::number(tabla.id), {}, NombreVisible(tabla.vieja), {}, {},
                  registros);
    }

    /// The table goes with its records, or has gone before.
    void MiraIda(const ZCRelevo::Tabla& tabla)
    {
        const quint32 registros = CuentaFichas(m_conexion, tabla.id);
        if (!registros)
            return;
        const QString nombre = Aparcado::Es(tabla.nombre) ? Aparcado(tabla.nombre).nombre : tabla.nombre;
        // A successor has no installed table behind it, has not been claimed yet, and has fields
        // of the same shape in the same order. For a table set aside earlier the name must match
        // as well, since shape alone would offer its records to a similar table of another name.
        const auto sucesora = std::find_if(m_nuevas.cbegin(), m_nuevas.cend(), [&](const ZCMapObjeto* nueva) {
            const ZCRelevo::Tabla* suya = m_relevo.GetTabla(nueva);
            return !suya && !m_pedidas.contains(nueva) &&
                   (!Aparcado::Es(tabla.nombre) || nueva->GetIdentificador().GetTexto() == nombre) &&
                   MismaForma(tabla.diseno, GetDisenoGuardado(*ZCDisenoTabla::De(nueva)));
        });
        // The claim keeps two vanished tables of equal shape from being offered the same new one:
        // the first in the walk gets it.
        if (sucesora != m_nuevas.cend()) {
            m_pedidas.insert(*sucesora);
            Anota(ZCCambioInstalacion::TablaRenombrada, QString::number(tabla.id), (*sucesora)->GetFullID().GetTexto(),
                  nombre, {}, (*sucesora)->GetIdentificador().GetTexto(), registros, tabla.marca);
        } else if (tabla.SeVa()) {
            AnotaQuitada(tabla);
        }
    }

    /// Whether a field begins with what it showed until now.
    bool SeCalculaba(const ZCRelevo::Tabla& tabla, const QString& nombre) const
    {
        const QString suyo = m_calculados.GetOrigen(tabla.id, nombre);
        const ZCMapObjeto *antes = ZCRelevo::GetCampo(tabla.vieja, suyo),
                          *ahora = ZCRelevo::GetCampo(tabla.nueva, nombre);
        // True if the field starts from a formula of the installed version and shares its name or
        // its mark. One that only copies a formula under another name and mark does not count.
        return antes && EsCampoFormula(GetTipoCampo(antes)) &&
               (suyo == nombre || antes->GetMarca() == ahora->GetMarca()); // or a new one takes it over
    }

    /// With what a new field begins, as its maker has said.
    enum Comienzo { sinDecir, conEste, conOtraCosa };
    static Comienzo GetComienzo(const ZCRelevo::Tabla& tabla, const QString& nuevo, const QString& ido)
    {
        const auto estreno = tabla.estrenan.constFind(nuevo);
        if (estreno == tabla.estrenan.cend())
            return sinDecir;
        // When a formula gives the start there is no source field, and the answer is conOtraCosa,
        // as it is for a source other than `ido`.
        return estreno->viejo && estreno->viejo == ZCRelevo::GetCampo(tabla.vieja, ido) ? conEste : conOtraCosa;
    }

    // Goes first through the fields of the stored design, then the readings left over, then new
    // fields that stay empty or as they are, and last the kept values that could come back. The
    // first step takes what it handles out of `cambiadas` and `libres`, and the later ones work
    // with what remains.
    void MiraCampos(const ZCRelevo::Tabla& tabla)
    {
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla.nueva);
        const DisenoGuardadoTabla ahora = GetDisenoGuardado(*diseno);
        QVector<CampoGuardado> libres = ahora; // new ones that have no past
        for (const CampoGuardado& campo : tabla.disenoAhora)
            Quita(libres, campo.nombre);
        for (const QString& devuelto : tabla.conservados)
            Quita(libres, devuelto);
        for (auto estreno = tabla.estrenan.cbegin(); estreno != tabla.estrenan.cend(); ++estreno)
            if (estreno->antes)
                Quita(libres, estreno.key());
        const QString nombre = NombreVisible(tabla.nueva);
        const QString suyos = tabla.nueva->GetFullID().GetTexto() + QLatin1Char('.');

        const QMap<QString, QString> vacios = m_calculados.GetVacios(tabla.id);
        QMap<QString, LecturaCambiada> cambiadas = m_lecturas.value(tabla.id);
        // These are told further down for the whole table; left in, they would show up again as
        // cut values.
        for (auto vacio = vacios.cbegin(); vacio != vacios.cend(); ++vacio)
            cambiadas.remove(vacio.key());
        for (int i = 0; i < tabla.diseno.size(); ++i) {
            // `diseno` and `disenoAhora` run in parallel: position i is the same field, with its
            // stored name in the first and its coming name in the second, which is a set-aside
            // name if the field goes.
            const CampoGuardado& campo = tabla.disenoAhora.at(i);
            // take() removes the entry, so that the loop over the rest sees only readings of no
            // field in the stored design.
            const LecturaCambiada cambiada = cambiadas.take(campo.nombre);
            if (!cambiada.registros)
                continue;
            const QString antes = QStringLiteral("%1.%2").arg(tabla.id).arg(tabla.diseno.at(i).nombre);
            if (!Aparcado::Es(campo.nombre)) {
                Anota(ZCCambioInstalacion::ValoresCortados, antes, suyos + campo.nombre, nombre,
                      NombreCampo(tabla.nueva, campo.nombre), cambiada.ejemplo, cambiada.registros);
                continue;
            }
            const Aparcado ido(campo.nombre);
            // A free field qualifies if it has the same shape, a compatible class and another name
            // than the one that goes. One that starts with what its formula showed is left out, as
            // it has values already.
            const auto busca = [&](Comienzo comienzo) {
                return std::find_if(libres.begin(), libres.end(), [&](const CampoGuardado& libre) {
                    return libre.MismaForma(campo) && !SeCalculaba(tabla, libre.nombre) &&
                           ZCRelevo::SonCompatibles(ido.clase, Clase(tabla, libre.nombre)) &&
                           libre.nombre != ido.nombre && GetComienzo(tabla, libre.nombre, ido.nombre) == comienzo;
                });
            };
            // First comes the field whose maker has named this one as its source. Failing that,
            // only fields about which nothing was said are tried; one declared to start otherwise
            // is not proposed.
            auto sucesor = busca(conEste);
            const bool dicho = sucesor != libres.end();
            if (!dicho) {
                const bool sigue = ZCRelevo::GetCampo(tabla.nueva, ido.nombre) &&
                                   m_calculados.GetOrigen(tabla.id, ido.nombre) != ido.nombre;
                // The values live on in another field, so there is nothing to tell, unless the old
                // name goes on with other contents.
                if (!sigue && m_calculados.LoToma(tabla.id, ido.nombre))
                    continue;
                sucesor = busca(sinDecir);
            }
            const ZCMapObjeto* conSuNombre = ZCRelevo::GetCampo(tabla.nueva, ido.nombre);
            if (sucesor != libres.end()) {
                const bool sigue = ZCRelevo::BuscaCampo(tabla.nueva, ido.marca); // as a formula, which keeps its mark
                Anota(ZCCambioInstalacion::CampoRenombrado, antes, suyos + sucesor->nombre, nombre, ido.nombre,
                      sucesor->nombre, cambiada.registros, sigue ? QString() : ido.marca);
                // Who has made a formula of a field wants to have that, and not its values elsewhere.
                m_cambios.last().aceptado = dicho || !conSuNombre;
                // A new field can take the values of one old field only, so the next round must
                // not find it.
                libres.erase(sucesor);
            } else {
                // A field of the same name that is a link now has its own type of change;
                // otherwise the field counts as removed. `ahora` stays empty, as there is no field
                // to move to.
                Anota(conSuNombre && GetTipoCampoPuntero(conSuNombre) != cpNinguno ? ZCCambioInstalacion::EnlaceCambiado
                                                                                   : ZCCambioInstalacion::CampoQuitado,
                      antes, {}, nombre, NombreCampo(tabla.vieja, ido.nombre), {}, cambiada.registros);
            }
        }
        // A key may name a part after deItem; the text before it is the field under which the
        // change is shown.
        for (auto otra = cambiadas.cbegin(); otra != cambiadas.cend(); ++otra) // computed until now, or of an item
            if (const QString suyo = otra.key().section(deItem, 0, 0); otra->registros)
                Anota(ZCCambioInstalacion::ValoresCortados, QStringLiteral("%1.%2").arg(tabla.id).arg(otra.key()),
                      suyos + suyo, nombre, NombreCampo(tabla.nueva, suyo), otra->ejemplo, otra->registros);
        // Records are counted only if one of the two lists needs it. With none in the table both
        // loops below end at once.
        const quint32 todos = vacios.isEmpty() && tabla.sinEstrenar.isEmpty() ? 0 : CuentaFichas(m_conexion, tabla.id);
        // The "=" sets this key apart from that of a field with changed values: `b` in table 7
        // gives "7.=b" and not "7.b".
        for (auto vacio = vacios.cbegin(); todos && vacio != vacios.cend(); ++vacio)
            Anota(ZCCambioInstalacion::CampoQuitado, QStringLiteral("%1.=%2").arg(tabla.id).arg(vacio.key()), {},
                  nombre,
                  QCoreApplication::translate("zserver", "%1, que quedaría vacío: su \"Traspaso de campo\" no puede "
                                                         "leer %2 en lo instalado")
                      .arg(NombreCampo(tabla.nueva, vacio.key()), *vacio),
                  {}, todos);
        for (const QString& campo : todos ? tabla.sinEstrenar : QStringList())
            Anota(ZCCambioInstalacion::CampoQueSigue, QStringLiteral("%1.=%2").arg(tabla.id).arg(campo), suyos + campo,
                  nombre,
                  QCoreApplication::translate("zserver", "%1, que sigue como está: su «Traspaso de campo» vale en la "
                                                         "versión que estrena el campo")
                      .arg(NombreCampo(tabla.nueva, campo)),
                  {}, 0, QStringLiteral("="));
        // One that was computed gets back what people had written before, and not what they see there now.
        for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it) {
            // A key equal to its value means that the contents stay set aside, which the last
            // loops deal with. Here only those count that go back into a field, and only if some
            // record gets a value back.
            const LecturaCambiada lectura = cambiadas.value(*it);
            if (it.key() == *it || !lectura.vuelven)
                continue;
            const QString marca = Aparcado(it.key()).marca;
            const QString conEjemplos = NombreCampo(tabla.nueva, *it) + QLatin1Char('\n') + lectura.vuelta;
            Anota(ZCCambioInstalacion::CampoRenombrado, QStringLiteral("%1.%2").arg(tabla.id).arg(it.key()),
                  suyos + *it, nombre, conEjemplos, conEjemplos, lectura.vuelven,
                  ZCRelevo::GetCampo(tabla.nueva, *it)->GetMarca() == marca ? QString() : marca);
        }
        // A field that has been made anew may want what the one of its name held: first what has its type. A date makes
        // no sense as a number, and nobody is led to want it.
        for (const bool entiende : {true, false})
            for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it) {
                const Aparcado ido(it.key());
                const auto libre = std::find_if(libres.begin(), libres.end(),
                                                [&](const CampoGuardado& c) { return c.nombre == ido.nombre; });
                if (it.key() != it.value() || !Aparcado::Es(it.key()) || libre == libres.end() ||
                    ZCRelevo::BuscaCampo(tabla.nueva, ido.marca) || // computed now, it may want them back itself
                    !ZCRelevo::SonCompatibles(ido.clase, Clase(tabla, libre->nombre)))
                    continue;
                // Zeros count as nothing held: of five kept values with two zeros, three remain
                // and 3 is the number reported. With zeros alone nothing is offered.
                QHash<zdir, ValorConservado> valores = LeeConservados(m_conexion, tabla.id, it.key());
                for (auto valor = valores.begin(); valor != valores.end();)
                    valor = ValorConservado::EsCero(valor->valor) ? valores.erase(valor) : std::next(valor);
                // One value stands for the others in judging the type, so the test for emptiness
                // has to come first: an empty hash has no cbegin() to read.
                if (valores.isEmpty() || // it was empty
                    entiende != (valores.cbegin()->valor.GetTipo() == GetTipoValor(tabla.nueva, libre->nombre)))
                    continue;
                // Only who does not want that gets what its "Traspaso de campo" says, and is told then.
                m_cambios.erase(std::remove_if(m_cambios.begin(), m_cambios.end(),
                                               [&](const ZCCambioInstalacion& cambio) {
                                                   return cambio.tipo == ZCCambioInstalacion::ValoresCortados &&
                                                          cambio.ahora == suyos + libre->nombre &&
                                                          !SeCalculaba(tabla, libre->nombre);
                                               }),
                                m_cambios.end());
                Anota(ZCCambioInstalacion::CampoRenombrado, QStringLiteral("%1.%2").arg(tabla.id).arg(it.key()),
                      suyos + libre->nombre, nombre, ido.nombre, libre->nombre, quint32(valores.size()), ido.marca);
                // Overrides the preset from Anota: accepted in the pass for matching types, left
                // open in the other one.
                m_cambios.last().aceptado = entiende;
                // Without this the second pass, or another kept value of the same name, would
                // claim the field again.
                libres.erase(libre);
            }
    }

    /// A global one that gets another type.
    void MiraVariable(const ZCRelevo::Variable& variable)
    {
        // Each ID is looked up in the version it belongs to, since one variable may have a
        // different ID in the other.
        const auto busca = [this](const QString& id, bool ahora) {
            ZCIdentificadorRef suya;
            suya.SetID(id);
            return m_relevo.BuscaObjeto(moVariable, suya, ahora);
        };
        const ZCMapObjeto *vieja = busca(variable.antes, false), *nueva = busca(variable.ahora, true);
        if (!vieja || !nueva || GetTipoVariable(vieja) == GetTipoVariable(nueva))
            return;
        ZCConsulta filas(m_conexion, QStringLiteral("SELECT valor FROM variables WHERE variable=?"), variable.antes);
        while (filas.Siguiente()) {
            const LoQueSeLee leia{ValorDeVariable(vieja, filas.Bytes(0))}, lee{ValorDeVariable(nueva, filas.Bytes(0))};
            if (leia.valor.IsEmpty() || SeLeeIgual(leia, lee))
                continue;
            Anota(ZCCambioInstalacion::ValoresCortados, variable.antes, variable.ahora,
                  QCoreApplication::translate("zserver", "Variables"), NombreVisible(nueva), GetDiferencia(leia, lee),
                  0);
            // One example is enough: the first row that reads differently reports the variable,
            // with 0 records, as it belongs to no table.
            return;
        }
    }

    static int GetTipoValor(const ZCMapObjeto* tabla, const QString& campo)
    {
        return ZCRegistro(tabla).GetCampo(tabla->LocalizaIdObjeto(moCampo, ZCIdentificadorPrimario(campo))).GetTipo();
    }

    static void Quita(QVector<CampoGuardado>& campos, const QString& nombre)
    {
        campos.erase(std::remove_if(campos.begin(), campos.end(),
                                    [&nombre](const CampoGuardado& c) { return c.nombre == nombre; }),
                     campos.end());
    }
    static QString NombreCampo(const ZCMapObjeto* tabla, const QString& id)
    {
        const ZCMapObjeto* campo = ZCRelevo::GetCampo(tabla, id);
        return campo ? NombreVisible(campo) : id;
    }
    QString Clase(const ZCRelevo::Tabla& tabla, const QString& campo) const
    {
        return m_relevo.ClaseCampo(ZCRelevo::GetCampo(tabla.nueva, campo), true);
    }

    // References only: whoever creates an Examen keeps these alive until Busca() returns.
    ZCConexion& m_conexion;
    const ZCRelevo& m_relevo;
    const CalculadosRelevados& m_calculados;
    const LecturasCambiadas& m_lecturas;
    QList<const ZCMapObjeto*> m_nuevas;
    QSet<const ZCMapObjeto*> m_pedidas;
    CambiosInstalacion m_cambios;
};

} // namespace

CambiosInstalacion GetCambiosDeRegistros(ZCConexion& conexion, const ZCRelevo& relevo, const ZCRelevo::Cajas& cajas,
                                         const CalculadosRelevados& calculados,
                                         const std::function<void(int, const QString&)>& progreso)
{
    const LecturasCambiadas lecturas = GetLecturasCambiadas(conexion, relevo, calculados, progreso);
    return Examen(conexion, relevo, cajas, calculados, lecturas).Busca();
}
