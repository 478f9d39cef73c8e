#include "server/ConversionRegistros.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/records/ValorCampo.h"
#include "core/values/Flujo.h"
#include "server/Aparcado.h"
#include "server/ZCBaseDatos.h"

#include <QDataStream>

DisenoGuardadoTabla LeeDiseno(const QByteArray& bytes)
{
    DisenoGuardadoTabla diseno;
    QDataStream s(bytes);
    s.setVersion(VersionFlujo);
    while (!s.atEnd() && s.status() == QDataStream::Ok) {
        CampoGuardado campo;
        QByteArray nombre;
        s >> nombre >> campo.tipo >> campo.longitud >> campo.decimales >> campo.signo;
        campo.nombre = QString::fromLatin1(nombre);
        diseno.append(campo);
    }
    return diseno;
}

QByteArray EscribeDiseno(const DisenoGuardadoTabla& diseno)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    for (const CampoGuardado& campo : diseno)
        s << campo.nombre.toLatin1() << campo.tipo << campo.longitud << campo.decimales << campo.signo;
    return bytes;
}

CampoGuardado GetGuardado(const ZCDisenoTabla::Campo& campo)
{
    return {campo.id.GetTexto(), campo.tipo, campo.longitud, campo.decimales, campo.signo};
}

DisenoGuardadoTabla GetDisenoGuardado(const ZCDisenoTabla& tabla)
{
    DisenoGuardadoTabla diseno;
    for (int i = 0; i < tabla.NumeroCampos(); ++i)
        if (tabla.GetCampo(i).longitud)
            diseno.append(GetGuardado(tabla.GetCampo(i)));
    return diseno;
}

QByteArray ValorConservado::GetBytes() const
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    valor.SaveBinary(s);
    queda.SaveBinary(s);
    return bytes;
}

ValorConservado ValorConservado::De(const QByteArray& bytes)
{
    ValorConservado conservado;
    QDataStream s(bytes);
    s.setVersion(VersionFlujo);
    conservado.valor.LoadBinary(s);
    conservado.queda.LoadBinary(s);
    return conservado;
}

QMap<zdir, ValoresConservados> LeeConservados(ZCConexion& conexion, quint32 tabla)
{
    QMap<zdir, ValoresConservados> todos;
    ZCConsulta filas(conexion, QStringLiteral("SELECT n, campo, valor FROM conservados WHERE tabla=?"), tabla);
    while (filas.Siguiente())
        todos[filas.Numero(0)].insert(filas.Texto(1), ValorConservado::De(filas.Bytes(2)));
    return todos;
}

/// The content that lies beside the record, if it is one of those.
static void OlvidaContenido(ZCConexion& conexion, quint32 tabla, const QString& campo, const ValorConservado& valor)
{
    if (Aparcado::Es(campo) && Aparcado(campo).clase == Aparcado::deObjeto)
        ZCConsulta(conexion, QStringLiteral("DELETE FROM contenidos WHERE tabla=? AND clave=?"), tabla,
                   valor.valor.GetTexto());
}

void EscribeConservados(ZCConexion& conexion, quint32 tabla, zdir n, const ValoresConservados& antes,
                        const ValoresConservados& ahora, bool guarda)
{
    const auto borra = [&](const QString& campo) {
        ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=? AND n=?"), tabla, campo,
                   n);
    };
    for (auto it = antes.cbegin(); it != antes.cend(); ++it)
        if (!ahora.contains(it.key()))
            borra(it.key());
    for (auto it = ahora.cbegin(); it != ahora.cend(); ++it) {
        const QByteArray bytes = it->GetBytes();
        const auto anterior = antes.find(it.key());
        if (anterior != antes.cend() && anterior->GetBytes() == bytes)
            continue;
        if (guarda) {
            ZCConsulta(conexion,
                       QStringLiteral("INSERT INTO conservados (tabla, campo, n, valor) VALUES (?, ?, ?, ?) "
                                      "ON CONFLICT (tabla, campo, n) DO UPDATE SET valor=excluded.valor"),
                       tabla, it.key(), n, bytes);
        } else {
            borra(it.key()); // an older value must not pass for it
            OlvidaContenido(conexion, tabla, it.key(), *it);
        }
    }
}

/// In place of a record: there is none with that number.
constexpr zdir sinFicha = 0;

void RecuerdaCampoIdo(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    ZCConsulta ultima(conexion, QStringLiteral("SELECT COALESCE(MAX(n), 0) FROM r%1").arg(tabla));
    ultima.Siguiente();
    const ValorConservado desde{ZCDato(), ZCDato(ultima.Numero(0) + 1)};
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO conservados (tabla, campo, n, valor) VALUES (?, ?, ?, ?) "
                              "ON CONFLICT (tabla, campo, n) DO UPDATE SET valor=excluded.valor"),
               tabla, campo, sinFicha, desde.GetBytes());
}

zdir GetPrimeraSinCampo(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    ZCConsulta fila(conexion, QStringLiteral("SELECT valor FROM conservados WHERE tabla=? AND campo=? AND n=?"), tabla,
                    campo, sinFicha);
    const ZCDecimal desde = fila.Siguiente() ? ValorConservado::De(fila.Bytes(0)).queda.GetValor() : ZCDecimal();
    return desde.IsZero() ? std::numeric_limits<zdir>::max() : zdir(desde.toInt64());
}

void CompletaConservados(ZCConexion& conexion, quint32 tabla, const QString& campo)
{
    bool hay = false;
    for (ZCConsulta filas(conexion, QStringLiteral("SELECT valor FROM conservados WHERE tabla=? AND campo=?"), tabla,
                          campo);
         !hay && filas.Siguiente();)
        hay = !ValorConservado::De(filas.Bytes(0)).valor.IsEmpty();
    if (hay)
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO conservados (tabla, campo, n, valor) SELECT ?, ?, n, ? FROM r%1 "
                                  "WHERE n NOT IN (SELECT n FROM conservados WHERE tabla=? AND campo=?)")
                       .arg(tabla),
                   tabla, campo, ValorConservado::DeCero().GetBytes(), tabla, campo);
    else
        ZCConsulta(conexion, QStringLiteral("DELETE FROM conservados WHERE tabla=? AND campo=? AND n<>?"), tabla, campo,
                   sinFicha);
}

void OlvidaConservadosSinFicha(ZCConexion& conexion, quint32 tabla)
{
    const QString sobrantes =
        QStringLiteral("FROM conservados WHERE tabla=%1 AND n<>%2 AND n NOT IN (SELECT n FROM r%1)")
            .arg(tabla)
            .arg(sinFicha);
    QVector<QPair<QString, ValorConservado>> sobran;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT campo, valor ") + sobrantes);
        while (filas.Siguiente())
            sobran.append({filas.Texto(0), ValorConservado::De(filas.Bytes(1))});
    }
    for (const auto& sobra : qAsConst(sobran))
        OlvidaContenido(conexion, tabla, sobra.first, sobra.second);
    if (!sobran.isEmpty())
        conexion.Haz(QStringLiteral("DELETE ") + sobrantes);
}

ZCDisenoTabla::Puntero DisenoDeLectura(const DisenoGuardadoTabla& diseno)
{
    ZCMapCajaDatos caja;
    caja.SetBloqueada(true);
    ZCMapObjeto* tabla = caja.NewObjeto(moTabla);
    for (const CampoGuardado& guardado : diseno) {
        ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
        *static_cast<qint8*>(campo->GetDataPropiedad(Campo_Tipo)) = qint8(guardado.tipo);
        *static_cast<quint16*>(campo->GetDataPropiedad(Campo_Longitud)) = quint16(guardado.longitud);
        *static_cast<quint8*>(campo->GetDataPropiedad(Campo_Decimales)) = quint8(guardado.decimales);
        *static_cast<bool*>(campo->GetDataPropiedad(Campo_Signo)) = guardado.signo;
    }
    return std::make_shared<const ZCDisenoTabla>(tabla);
}

/// Whether the very value can be had back from what a field holds of it, whatever types the field has until then.
static bool SeRecupera(const ZCDato& valor, const ZCDato& queda)
{
    if (valor.GetTipo() == queda.GetTipo())
        return valor == queda;
    return (valor.GetTipo() == ZCDato::Texto || queda.GetTipo() == ZCDato::Texto) &&
           TextoDeValor(valor) == TextoDeValor(queda);
}

const ZCDato* BuscaEntero(const ValoresConservados& conservados, const QString& campo, const ZCDato& resto)
{
    const auto suyo = conservados.find(campo);
    const bool es = suyo != conservados.cend() && suyo->queda.IsEmpty() == resto.IsEmpty() &&
                    (resto.IsEmpty() || suyo->queda == resto); // 0:00 is not nothing
    return es ? &suyo->valor : nullptr;
}

/// Whether 0 is an item of the fixed list from which the field chooses.
static bool EsItemElCero(const ZCMapObjeto* campo)
{
    const ZCMapObjeto* lista = GetTipoCampoPuntero(campo) == cpEstatica
                                   ? BuscaLeido(campo, moTablaEstatica, GetIDTablaEstaticaEnlazada(campo))
                                   : nullptr;
    return lista && lista->GetObjeto(moTablaEstaticaItem, QLatin1String("0"));
}

ConversionRegistros::ConversionRegistros(const DisenoGuardadoTabla& antes, const ZCMapObjeto* ahora)
    : m_antes(DisenoDeLectura(antes)), m_ahora(ahora)
{
    QHash<QString, int> lugares;
    for (int i = 0; i < antes.size(); ++i)
        lugares.insert(antes.at(i).nombre, i);
    const ZCDisenoTabla& diseno = m_ahora.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        const QString nombre = campo.longitud ? campo.id.GetTexto() : QString();
        const int lugar = nombre.isEmpty() ? -1 : lugares.value(nombre, -1);
        const bool igual =
            lugar >= 0 && antes.at(lugar).MismaForma({{}, campo.tipo, campo.longitud, campo.decimales, campo.signo});
        const bool elige = !nombre.isEmpty() && !igual && EsItemElCero(::GetCampo(ahora, i));
        const bool valiaCero = lugar >= 0 && (antes.at(lugar).tipo == tcBooleano ||
                                              (antes.at(lugar).tipo == tcNumerico && !antes.at(lugar).signo));
        m_campos.append({nombre, lugar, igual, elige, valiaCero});
        lugares.remove(nombre);
    }
    for (auto it = lugares.cbegin(); it != lugares.cend(); ++it)
        m_fuera.append({it.value(), it.key()});
}

QByteArray ConversionRegistros::Convierte(const QByteArray& bytes, ValoresConservados& conservados,
                                          const QMap<QString, ZCDato>& nuevos)
{
    m_antes.SetBuffer(bytes);
    m_ahora.Init(true);
    VaciaHoras(m_ahora);
    struct Contenido
    {
        ZCDato valor;
        bool hay = false; ///< a zero that somebody has written is not the same as nothing
    };
    const auto lee = [](const ZCRegistro& registro, int i) {
        Contenido contenido;
        const ZCDisenoTabla::Campo* campo = registro.GetDiseno().BuscaCampo(i);
        QTime hora;
        if (campo && campo->tipo == tcHora) // 0:00 is one, though its bytes are those of nothing elsewhere
            registro.GetCampo(i, hora);
        contenido.hay = hora.isValid() || !registro.IsEmpty(i);
        if (contenido.hay) // an empty time is one of 1970 otherwise
            registro.GetCampo(i, contenido.valor);
        return contenido;
    };
    /// Takes the kept value in place of the rest of it that the record had.
    const auto entero = [&conservados](const QString& nombre, const Contenido& resto) {
        const ZCDato* valor = BuscaEntero(conservados, nombre, resto.valor);
        const Contenido todo = valor ? Contenido{*valor, !ValorConservado::EsCero(*valor)} : resto;
        conservados.remove(nombre);
        return todo;
    };
    for (int i = 0; i < m_campos.size(); ++i) {
        const QString& nombre = m_campos.at(i).nombre;
        if (m_campos.at(i).igual && !conservados.contains(nombre)) {
            QByteArray suyos;
            m_antes.GetCampoBuffer(m_campos.at(i).antes, suyos);
            m_ahora.SetCampoFromBuffer(i, suyos);
            continue;
        }
        const auto nuevo = conservados.contains(nombre) ? nuevos.cend() : nuevos.constFind(nombre);
        const Contenido tenia =
            nuevo == nuevos.cend() ? lee(m_antes, m_campos.at(i).antes) : Contenido{*nuevo, !nuevo->IsEmpty()};
        Contenido ahora = nombre.isEmpty() ? Contenido() : entero(nombre, tenia);
        if (!ahora.hay && m_campos.at(i).elige &&
            (nuevo == nuevos.cend() ? m_campos.at(i).valiaCero : nuevo->GetNumero() != nullptr))
            ahora = {ZCDato(0), true};
        if (!ahora.hay)
            continue;
        m_ahora.SetCampo(i, ahora.valor);
        const Contenido queda = lee(m_ahora, i);
        // What nobody has written is kept where it is cut, and not where its field cannot say it at all.
        ZCDato suyo;
        m_ahora.GetCampo(i, suyo);
        const bool vale = nuevo == nuevos.cend() || suyo.GetTipo() == ahora.valor.GetTipo();
        if (vale && (!queda.hay || !SeRecupera(ahora.valor, queda.valor)))
            conservados.insert(nombre, {ahora.valor, queda.valor});
    }
    for (const auto& campo : qAsConst(m_fuera)) {
        const Contenido ido = entero(campo.second, lee(m_antes, campo.first));
        if (ido.hay)
            conservados.insert(campo.second, {ido.valor, ZCDato()});
    }
    return m_ahora.GetBuffer();
}
