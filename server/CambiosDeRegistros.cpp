#include "server/CambiosDeRegistros.h"

#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TraspasoCampo.h"
#include "core/model/ZCMapCaja.h"
#include "server/CalculadosRelevados.h"
#include "server/ConversionRegistros.h"
#include "server/ZCBaseDatos.h"

#include <QCoreApplication>

#include <algorithm>

QString NombreVisible(const ZCMapObjeto* objeto)
{
    return objeto->GetNombre().isEmpty() ? objeto->GetIdentificador().GetTexto() : objeto->GetNombre();
}

namespace {

quint32 CuentaFichas(ZCConexion& conexion, quint32 tabla)
{
    ZCConsulta fila(conexion, QStringLiteral("SELECT COUNT(*) FROM r%1").arg(tabla));
    return fila.Siguiente() ? fila.Numero(0) : 0;
}

bool MismaForma(const DisenoGuardadoTabla& a, const DisenoGuardadoTabla& b)
{
    return std::equal(a.cbegin(), a.cend(), b.cbegin(), b.cend(),
                      [](const CampoGuardado& x, const CampoGuardado& y) { return x.MismaForma(y); });
}

using ItemsDeLista = QMap<QString, const ZCMapObjeto*>; ///< by code

/// Walks through what has changed, table by table.
class Examen
{
public:
    Examen(ZCConexion& conexion, const ZCRelevo& relevo, const ZCRelevo::Cajas& cajas,
           const CalculadosRelevados& calculados, const std::function<void(int, const QString&)>& progreso)
        : m_conexion(conexion), m_relevo(relevo), m_calculados(calculados), m_progreso(progreso)
    {
        for (const auto& caja : cajas)
            caja.second.ahora->GetObjetos(moTabla, m_nuevas);
    }

    CambiosInstalacion Busca()
    {
        const auto& tablas = m_relevo.GetTablas();
        for (const ZCRelevo::Tabla& tabla : tablas) {
            if (m_progreso)
                m_progreso(int(100 * m_vistas++ / tablas.size()),
                           tabla.nueva ? NombreVisible(tabla.nueva) : tabla.nombre);
            if (!tabla.nueva) {
                MiraIda(tabla);
                continue;
            }
            MiraCampos(tabla);
            if (tabla.vieja)
                MiraListas(tabla);
        }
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
        cambio.aceptado = cambio.EsPropuesta();
        m_cambios.append(cambio);
    }

    /// The table goes with its records, or has gone before.
    void MiraIda(const ZCRelevo::Tabla& tabla)
    {
        const quint32 registros = CuentaFichas(m_conexion, tabla.id);
        if (!registros)
            return;
        const QString nombre = Aparcado::Es(tabla.nombre) ? Aparcado(tabla.nombre).nombre : tabla.nombre;
        const auto sucesora = std::find_if(m_nuevas.cbegin(), m_nuevas.cend(), [&](const ZCMapObjeto* nueva) {
            const ZCRelevo::Tabla* suya = m_relevo.GetTabla(nueva);
            // What has been told once is not asked again, unless somebody makes the table anew.
            const bool puede = !suya || (tabla.EstaPerdida() && !CuentaFichas(m_conexion, suya->id));
            return puede && !m_pedidas.contains(nueva) &&
                   (!Aparcado::Es(tabla.nombre) || nueva->GetIdentificador().GetTexto() == nombre) &&
                   MismaForma(tabla.diseno, GetDisenoGuardado(*ZCDisenoTabla::De(nueva)));
        });
        if (sucesora != m_nuevas.cend()) {
            m_pedidas.insert(*sucesora);
            Anota(ZCCambioInstalacion::TablaRenombrada, QString::number(tabla.id), (*sucesora)->GetFullID().GetTexto(),
                  nombre, {}, (*sucesora)->GetIdentificador().GetTexto(), registros, tabla.marca);
        } else if (tabla.SeVa()) {
            Anota(ZCCambioInstalacion::TablaQuitada, QString::number(tabla.id), {}, NombreVisible(tabla.vieja), {}, {},
                  registros);
        }
    }

    /// With what a new field begins, as its maker has said.
    enum Comienzo { sinDecir, conEste, conOtraCosa };
    static Comienzo GetComienzo(const ZCRelevo::Tabla& tabla, const QString& nuevo, const QString& ido)
    {
        QString viejo;
        const ZCFormula* formula = nullptr;
        if (!GetTraspasoDeCampo(tabla.nueva, ZCIdentificadorPrimario(nuevo), viejo, &formula))
            return sinDecir;
        const QStringList suyos{ido, NombreCampo(tabla.vieja, ido)};
        return !formula && suyos.contains(viejo.trimmed(), Qt::CaseInsensitive) ? conEste : conOtraCosa;
    }

    void MiraCampos(const ZCRelevo::Tabla& tabla)
    {
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla.nueva);
        const DisenoGuardadoTabla ahora = GetDisenoGuardado(*diseno);
        QVector<CampoGuardado> libres = ahora; // new ones that have no past
        for (const CampoGuardado& campo : tabla.disenoAhora)
            Quita(libres, campo.nombre);
        for (const QString& devuelto : tabla.conservados)
            Quita(libres, devuelto);
        const QString nombre = NombreVisible(tabla.nueva);
        const QString suyos = tabla.nueva->GetFullID().GetTexto() + QLatin1Char('.');

        if (EscribeDiseno(tabla.disenoAhora) != EscribeDiseno(ahora)) {
            QMap<QString, quint32> perdidos = Convierte(tabla);
            for (int i = 0; i < tabla.diseno.size(); ++i) {
                const CampoGuardado& campo = tabla.disenoAhora.at(i);
                const quint32 registros = perdidos.take(campo.nombre);
                if (!registros)
                    continue;
                const QString antes = QStringLiteral("%1.%2").arg(tabla.id).arg(tabla.diseno.at(i).nombre);
                if (!Aparcado::Es(campo.nombre)) {
                    Anota(ZCCambioInstalacion::ValoresCortados, antes, suyos + campo.nombre, nombre,
                          NombreCampo(tabla.nueva, campo.nombre), {}, registros);
                    continue;
                }
                const Aparcado ido(campo.nombre);
                const auto busca = [&](Comienzo comienzo) {
                    return std::find_if(libres.begin(), libres.end(), [&](const CampoGuardado& libre) {
                        return libre.MismaForma(campo) &&
                               ZCRelevo::SonCompatibles(ido.clase, Clase(tabla, libre.nombre)) &&
                               libre.nombre != ido.nombre && GetComienzo(tabla, libre.nombre, ido.nombre) == comienzo;
                    });
                };
                auto sucesor = busca(conEste);
                const bool dicho = sucesor != libres.end();
                if (!dicho) {
                    if (m_calculados.LoToma(tabla.id, ido.nombre))
                        continue;
                    sucesor = busca(sinDecir);
                }
                const ZCMapObjeto* conSuNombre = Campo(tabla.nueva, ido.nombre);
                if (sucesor != libres.end()) {
                    Anota(ZCCambioInstalacion::CampoRenombrado, antes, suyos + sucesor->nombre, nombre, ido.nombre,
                          sucesor->nombre, registros, ido.marca);
                    // Who has made a formula of a field wants to have that, and not its values elsewhere.
                    m_cambios.last().aceptado = dicho || !conSuNombre;
                    libres.erase(sucesor);
                } else {
                    Anota(conSuNombre && GetTipoCampoPuntero(conSuNombre) != cpNinguno
                              ? ZCCambioInstalacion::EnlaceCambiado
                              : ZCCambioInstalacion::CampoQuitado,
                          antes, {}, nombre, NombreCampo(tabla.vieja, ido.nombre), {}, registros);
                }
            }
            for (auto cortado = perdidos.cbegin(); cortado != perdidos.cend(); ++cortado) // what was computed until now
                Anota(ZCCambioInstalacion::ValoresCortados, QStringLiteral("%1.%2").arg(tabla.id).arg(cortado.key()),
                      suyos + cortado.key(), nombre, NombreCampo(tabla.nueva, cortado.key()), {}, *cortado);
        }
        const QMap<QString, QString> vacios = m_calculados.GetVacios(tabla.id);
        const quint32 todos = vacios.isEmpty() ? 0 : CuentaFichas(m_conexion, tabla.id);
        for (auto vacio = vacios.cbegin(); todos && vacio != vacios.cend(); ++vacio)
            Anota(ZCCambioInstalacion::CampoQuitado, QStringLiteral("%1.=%2").arg(tabla.id).arg(vacio.key()), {},
                  nombre,
                  QCoreApplication::translate("zserver", "%1, que quedaría vacío: su \"Traspaso de campo\" no puede "
                                                         "leer %2 en lo instalado")
                      .arg(NombreCampo(tabla.nueva, vacio.key()), *vacio),
                  {}, todos);
        // One that was computed gets back what people had written before, and not what they see there now.
        for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it) {
            if (it.key() == *it)
                continue;
            quint32 registros = 0;
            ZCConsulta filas(m_conexion, QStringLiteral("SELECT n, valor FROM conservados WHERE tabla=? AND campo=?"),
                             tabla.id, it.key());
            while (filas.Siguiente()) {
                const QMap<QString, ZCDato> calculados = m_calculados.Get(tabla.id, filas.Numero(0));
                registros +=
                    calculados.contains(*it) && !(calculados.value(*it) == ValorConservado::De(filas.Bytes(1)).valor);
            }
            const QString marca = Aparcado(it.key()).marca;
            if (registros)
                Anota(ZCCambioInstalacion::CampoRenombrado, QStringLiteral("%1.%2").arg(tabla.id).arg(it.key()),
                      suyos + *it, nombre, *it, *it, registros,
                      Campo(tabla.nueva, *it)->GetMarca() == marca ? QString() : marca);
        }
        // A field that has been made anew may want what the one of its name held.
        for (auto it = tabla.conservados.cbegin(); it != tabla.conservados.cend(); ++it) {
            const Aparcado ido(it.key());
            const auto libre = std::find_if(libres.begin(), libres.end(),
                                            [&](const CampoGuardado& c) { return c.nombre == ido.nombre; });
            if (it.key() != it.value() || !Aparcado::Es(it.key()) || libre == libres.end() ||
                !ZCRelevo::SonCompatibles(ido.clase, Clase(tabla, libre->nombre)))
                continue;
            ZCConsulta fila(m_conexion,
                            QStringLiteral("SELECT COUNT(*) FROM conservados WHERE tabla=? AND campo=? AND n<>0"),
                            tabla.id, it.key());
            fila.Siguiente();
            if (!fila.Numero(0)) // it was empty
                continue;
            Anota(ZCCambioInstalacion::CampoRenombrado, QStringLiteral("%1.%2").arg(tabla.id).arg(it.key()),
                  suyos + libre->nombre, nombre, ido.nombre, libre->nombre, fila.Numero(0), ido.marca);
            // A date makes no sense as a number: nobody is led to want it.
            m_cambios.last().aceptado =
                GetTipoConservado(tabla.id, it.key()) == GetTipoValor(tabla.nueva, libre->nombre);
            libres.erase(libre);
        }
    }

    /// Records keep the code of an item that their fixed list loses, and show nothing there, or another item that has
    /// got the code, now or in a later version.
    void MiraListas(const ZCRelevo::Tabla& tabla)
    {
        for (int i = 0; i < tabla.diseno.size(); ++i) {
            const QString id = tabla.disenoAhora.at(i).nombre;
            const ZCMapObjeto* campo = Aparcado::Es(id) ? nullptr : Campo(tabla.nueva, id);
            const ItemsDeLista quedan = GetItems(campo, true);
            ItemsDeLista idos = GetItems(Campo(tabla.vieja, tabla.diseno.at(i).nombre), false);
            if (idos.isEmpty() && !quedan.isEmpty())
                MiraListaNueva(tabla, i, campo, quedan);
            QSet<QString> nuevos; // an item that went before may have had their codes
            const bool eraLista = !idos.isEmpty();
            for (auto item = quedan.cbegin(); item != quedan.cend(); ++item) {
                if (eraLista && !idos.contains(item.key()) && (*item)->GetMarca() != item.key())
                    nuevos.insert(item.key());
                if (!idos.contains(item.key()) || !EsOtro(idos.value(item.key()), *item))
                    idos.remove(item.key());
            }
            if (quedan.isEmpty() || (idos.isEmpty() && nuevos.isEmpty()))
                continue;
            ZCRegistro registro(tabla.vieja);
            const int lugar = registro.GetDiseno().PosicionCampo(ZCIdentificadorPrimario(tabla.diseno.at(i).nombre));
            QMap<QString, quint32> registros;
            ZCConsulta filas(m_conexion, QStringLiteral("SELECT datos FROM r%1").arg(tabla.id));
            while (filas.Siguiente()) {
                QString codigo;
                registro.SetBuffer(filas.Bytes(0));
                registro.GetCampo(lugar, codigo);
                if (idos.contains(codigo) || nuevos.contains(codigo))
                    ++registros[codigo];
            }
            for (auto ido = registros.cbegin(); ido != registros.cend(); ++ido) {
                const ZCMapObjeto* otro = quedan.value(ido.key());
                const auto texto = [](const char* que) { return QCoreApplication::translate("zserver", que); };
                const QString suyo =
                    nuevos.contains(ido.key())
                        ? texto("%1, lo que quedó con el código %2, que mostraría «%3»: si no es lo mismo, dé otro "
                                "código a ese ítem")
                              .arg(NombreVisible(campo), ido.key(), NombreVisible(otro))
                        : QStringLiteral("%1, %2 (%3)")
                              .arg(NombreVisible(campo), NombreVisible(idos[ido.key()]), ido.key());
                Anota(ZCCambioInstalacion::CampoQuitado,
                      QStringLiteral("%1.%2=%3").arg(tabla.id).arg(tabla.diseno.at(i).nombre, ido.key()), {},
                      NombreVisible(tabla.nueva),
                      otro && !nuevos.contains(ido.key())
                          ? texto("%1, que mostraría «%2»: dé otro código a ese ítem").arg(suyo, NombreVisible(otro))
                          : suyo,
                      {}, *ido);
            }
        }
    }

    /// What people have written before they could only choose.
    void MiraListaNueva(const ZCRelevo::Tabla& tabla, int i, const ZCMapObjeto* campo, const ItemsDeLista& items)
    {
        ConversionRegistros conversion(tabla.disenoAhora, tabla.nueva);
        ZCRegistro registro(tabla.nueva);
        const int lugar = registro.GetDiseno().PosicionCampo(campo->GetIdentificador());
        // A yes is stored as 1, which is the first item of most lists. Who has made one of 0 and 1 means just that.
        const QString si = QStringLiteral("1");
        const ZCMapObjeto* antes = Campo(tabla.vieja, tabla.diseno.at(i).nombre);
        const ZCMapObjeto* otro = antes && GetTipoCampo(antes) == tcBooleano && !items.contains(QStringLiteral("0"))
                                      ? items.value(si)
                                      : nullptr;
        quint32 registros = 0, conSi = 0;
        ZCConsulta filas(m_conexion, QStringLiteral("SELECT datos FROM r%1").arg(tabla.id));
        while (filas.Siguiente()) {
            ValoresConservados conservados;
            QString codigo;
            registro.SetBuffer(conversion.Convierte(filas.Bytes(0), conservados));
            registro.GetCampo(lugar, codigo);
            registros += !codigo.isEmpty() && !items.contains(codigo);
            conSi += otro && codigo == si;
        }
        if (conSi)
            Anota(ZCCambioInstalacion::CampoQuitado,
                  QStringLiteral("%1.%2=%3").arg(tabla.id).arg(tabla.diseno.at(i).nombre, si), {},
                  NombreVisible(tabla.nueva),
                  QCoreApplication::translate("zserver", "%1, cuyo «sí» mostraría «%2»: dé el código 1 al ítem que "
                                                         "quiere decir lo mismo")
                      .arg(NombreVisible(campo), NombreVisible(otro)),
                  {}, conSi);
        if (registros)
            Anota(ZCCambioInstalacion::CampoQuitado,
                  QStringLiteral("%1.%2=").arg(tabla.id).arg(tabla.diseno.at(i).nombre), {}, NombreVisible(tabla.nueva),
                  QCoreApplication::translate("zserver", "%1, lo que no está en su lista").arg(NombreVisible(campo)),
                  {}, registros);
    }

    /// What a field chooses from, by code; nothing when that is no fixed list.
    ItemsDeLista GetItems(const ZCMapObjeto* campo, bool ahora) const
    {
        ItemsDeLista todos;
        if (!campo || GetTipoCampoPuntero(campo) != cpEstatica)
            return todos;
        const ZCMapObjeto* lista = m_relevo.BuscaObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo), ahora);
        QList<const ZCMapObjeto*> items;
        if (lista)
            lista->GetObjetos(moTablaEstaticaItem, items);
        for (const ZCMapObjeto* item : qAsConst(items))
            todos.insert(item->GetIdentificador().GetTexto(), item);
        return todos;
    }
    /// Not the same under a better name.
    static bool EsOtro(const ZCMapObjeto* antes, const ZCMapObjeto* ahora)
    {
        return antes->GetMarca() != ahora->GetMarca() && NombreVisible(antes) != NombreVisible(ahora);
    }

    /// Of the values that a field left behind.
    int GetTipoConservado(quint32 tabla, const QString& campo)
    {
        ZCConsulta fila(m_conexion,
                        QStringLiteral("SELECT valor FROM conservados WHERE tabla=? AND campo=? AND n<>0 LIMIT 1"),
                        tabla, campo);
        fila.Siguiente();
        return ValorConservado::De(fila.Bytes(0)).valor.GetTipo();
    }
    static int GetTipoValor(const ZCMapObjeto* tabla, const QString& campo)
    {
        ZCDato vacio;
        ZCRegistro(tabla).GetCampo(tabla->LocalizaIdObjeto(moCampo, ZCIdentificadorPrimario(campo)), vacio);
        return vacio.GetTipo();
    }

    /// How many records lose something, by the field's name.
    QMap<QString, quint32> Convierte(const ZCRelevo::Tabla& tabla)
    {
        ConversionRegistros conversion(tabla.disenoAhora, tabla.nueva);
        ZCConsulta filas(m_conexion, QStringLiteral("SELECT datos, n FROM r%1").arg(tabla.id));
        for (quint32 n = 0; filas.Siguiente(); ++n) {
            ValoresConservados conservados;
            conversion.Convierte(filas.Bytes(0), conservados, m_calculados.Get(tabla.id, filas.Numero(1)));
            if (m_progreso && n % 10000 == 9999)
                m_progreso(int(100 * m_vistas / m_relevo.GetTablas().size()), NombreVisible(tabla.nueva));
        }
        return conversion.GetPerdidos();
    }

    static void Quita(QVector<CampoGuardado>& campos, const QString& nombre)
    {
        campos.erase(std::remove_if(campos.begin(), campos.end(),
                                    [&nombre](const CampoGuardado& c) { return c.nombre == nombre; }),
                     campos.end());
    }
    static const ZCMapObjeto* Campo(const ZCMapObjeto* tabla, const QString& id)
    {
        return tabla ? tabla->GetObjeto(moCampo, ZCIdentificadorPrimario(id)) : nullptr;
    }
    static QString NombreCampo(const ZCMapObjeto* tabla, const QString& id)
    {
        const ZCMapObjeto* campo = Campo(tabla, id);
        return campo ? NombreVisible(campo) : id;
    }
    QString Clase(const ZCRelevo::Tabla& tabla, const QString& campo) const
    {
        return m_relevo.ClaseCampo(Campo(tabla.nueva, campo), true);
    }

    ZCConexion& m_conexion;
    const ZCRelevo& m_relevo;
    const CalculadosRelevados& m_calculados;
    const std::function<void(int, const QString&)>& m_progreso;
    QList<const ZCMapObjeto*> m_nuevas;
    QSet<const ZCMapObjeto*> m_pedidas;
    CambiosInstalacion m_cambios;
    size_t m_vistas = 0;
};

} // namespace

CambiosInstalacion GetCambiosDeRegistros(ZCConexion& conexion, const ZCRelevo& relevo, const ZCRelevo::Cajas& cajas,
                                         const CalculadosRelevados& calculados,
                                         const std::function<void(int, const QString&)>& progreso)
{
    return Examen(conexion, relevo, cajas, calculados, progreso).Busca();
}
