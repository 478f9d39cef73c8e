#include "core/connectors/ZCRunDispositivoSerie.h"

#include "core/connectors/ZCGestorDispositivosSerie.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapObjeto.h"

#include <QSettings>
#include <QTextCodec>

#include <limits>

ZCRunDispositivoSerie::ZCRunDispositivoSerie(const ZCMapObjeto* objeto)
{
    if (!objeto)
        return;
    const QPair<QString, QString> suyo = PrimerNombre(objeto);
    m_clave = suyo.first + QLatin1Char('/') + suyo.second;
    m_objeto = objeto->GetFullID();
}

void ZCRunDispositivoSerie::InitBasico()
{
    const ZCRunDispositivoSerie nuevo;
    setStringConfig(nuevo.getStringConfig());
    m_codec = nullptr;
}

bool ZCRunDispositivoSerie::LoadBinary(QDataStream& s)
{
    ZCIdentificadorRef objeto;
    s >> objeto >> m_puerto;
    for (quint8* indice : {&m_baudios, &m_bits, &m_paridad, &m_parada, &m_flujo})
        s >> *indice;
    s >> m_segundos >> m_milisegundos;
    return s.status() == QDataStream::Ok;
}

void ZCRunDispositivoSerie::SaveBinary(QDataStream& s) const
{
    s << m_objeto << m_puerto;
    for (const quint8 indice : {m_baudios, m_bits, m_paridad, m_parada, m_flujo})
        s << indice;
    s << m_segundos << m_milisegundos;
}

void ZCRunDispositivoSerie::setStringConfig(const QString& texto)
{
    const QStringList partes = texto.split(QLatin1Char(','));
    const auto numero = [&partes](int i) { return partes.value(i).toUInt(); };
    m_puerto = partes.constFirst();
    m_baudios = quint8(numero(1));
    m_bits = quint8(numero(2));
    m_paridad = quint8(numero(3));
    m_parada = quint8(numero(4));
    m_flujo = quint8(numero(5));
    m_segundos = numero(6);
    m_milisegundos = numero(7);
}

QString ZCRunDispositivoSerie::getStringConfig() const
{
    QStringList partes(m_puerto);
    for (const quint32 n : {quint32(m_baudios), quint32(m_bits), quint32(m_paridad), quint32(m_parada),
                            quint32(m_flujo), m_segundos, m_milisegundos})
        partes += QString::number(n);
    return partes.join(QLatin1Char(','));
}

QString ZCRunDispositivoSerie::getDescripcion() const
{
    using Gestor = ZCGestorDispositivosSerie;
    return QStringList{m_puerto,
                       Gestor::GetDescripcionBaudRate(m_baudios),
                       Gestor::GetDescripcionDataBits(m_bits),
                       Gestor::GetDescripcionParity(m_paridad),
                       Gestor::GetDescripcionStopBits(m_parada),
                       Gestor::GetDescripcionFlowControl(m_flujo)}
        .join(QLatin1String(", "));
}

static QSettings AjustesDePuertos() { return QSettings(QStringLiteral("Zintra"), QStringLiteral("SerialPorts")); }

void ZCRunDispositivoSerie::LoadSettings()
{
    const QString texto = m_clave.isEmpty() ? QString() : AjustesDePuertos().value(m_clave).toString();
    if (!texto.isEmpty())
        setStringConfig(texto);
}

void ZCRunDispositivoSerie::SaveSettings() const
{
    if (!m_clave.isEmpty())
        AjustesDePuertos().setValue(m_clave, getStringConfig());
}

int ZCRunDispositivoSerie::GetTimeout() const
{
    return int(qMin<quint64>(quint64(m_segundos) * 1000 + m_milisegundos, std::numeric_limits<int>::max()));
}

bool ZCRunDispositivoSerie::open() { return m_serie.open(m_puerto, m_baudios, m_bits, m_paridad, m_parada, m_flujo); }

bool ZCRunDispositivoSerie::sendData(const QByteArray& bytes)
{
    return isOpen() && m_serie.WriteAllSincro(bytes, GetTimeout());
}

bool ZCRunDispositivoSerie::sendData(const QString& texto)
{
    return sendData(m_codec ? m_codec->fromUnicode(texto) : texto.toUtf8());
}

bool ZCRunDispositivoSerie::receiveDataSincrono()
{
    if (!m_serie.HayLinea())
        return false;
    m_recibido = m_serie.ReadAllSincro(GetTimeout());
    return true;
}

bool ZCRunDispositivoSerie::getDataReceived(QString& texto) const
{
    texto = m_codec ? m_codec->toUnicode(m_recibido) : QString::fromLatin1(m_recibido.constData());
    return !m_recibido.isEmpty();
}
