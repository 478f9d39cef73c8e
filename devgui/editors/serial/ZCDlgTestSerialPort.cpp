/*
 * Sends lines of text to a serial device and shows what comes back. Init must succeed before the
 * dialog is run: it takes the device from the manager and opens it, and the destructor closes it.
 * slot_send writes, waits for the answer and keeps its raw bytes in m_ultimo, from which
 * Descodifica makes text with the codec chosen. So another codec can be tried on the same answer
 * without sending again.
 */
#include "devgui/editors/serial/ZCDlgTestSerialPort.h"

#include "core/connectors/ZCRunDispositivoSerie.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QPointer>
#include <QPushButton>
#include <QRegularExpression>
#include <QTextCodec>
#include <QTextEdit>
#include <QVBoxLayout>

ZCDlgTestSerialPort::ZCDlgTestSerialPort(QWidget* parent)
    : QDialog(parent), m_estado(new QLabel), m_linea(new QLineEdit), m_recibido(new QTextEdit), m_codecs(new QComboBox)
{
    QFont negrita = m_estado->font();
    negrita.setWeight(QFont::Bold);
    m_estado->setFont(negrita);

    auto* enviar = new QGroupBox(tr("Enviar"));
    auto* boton = new QPushButton(tr("Enviar"));
    // Otherwise it would take the default from Cerrar while it has the focus.
    boton->setAutoDefault(false);
    auto* fila = new QHBoxLayout(enviar);
    fila->addWidget(m_linea);
    fila->addWidget(boton);
    m_linea->setAccessibleName(enviar->title());
    connect(boton, &QPushButton::clicked, this, &ZCDlgTestSerialPort::slot_send);

    auto* recibido = new QGroupBox(tr("Recibido"));
    m_recibido->setReadOnly(true);
    m_recibido->setAccessibleName(recibido->title());
    auto* rotulo = new QLabel(tr("Codecs:"));
    rotulo->setBuddy(m_codecs);
    auto* pie = new QHBoxLayout;
    pie->addWidget(rotulo);
    pie->addWidget(m_codecs, 100);
    auto* columnaRecibido = new QVBoxLayout(recibido);
    columnaRecibido->addWidget(m_recibido);
    columnaRecibido->addLayout(pie);
    PonCodecs();
    // activated comes only from the user's choice, not from setCurrentIndex() in the program.
    connect(m_codecs, QOverload<int>::of(&QComboBox::activated), this, &ZCDlgTestSerialPort::updatetextEditReceive);

    auto* cerrar = new QPushButton(tr("Cerrar"));
    cerrar->setDefault(true);
    connect(cerrar, &QPushButton::clicked, this, &QDialog::reject);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(m_estado);
    columna->addWidget(enviar);
    columna->addSpacing(6);
    columna->addWidget(recibido);
    columna->addSpacing(6);
    auto* botones = new QHBoxLayout;
    botones->addStretch(1);
    botones->addWidget(cerrar);
    columna->addLayout(botones);
    m_linea->setFocus(Qt::OtherFocusReason);
}

ZCDlgTestSerialPort::~ZCDlgTestSerialPort()
{
    if (m_dispositivo)
        m_dispositivo->close();
}

/// UTF-8 first, then UTF-16, the parts of ISO 8859 from 1 on, and all others by name.
static QString OrdenDeCodec(const QString& nombre)
{
    // The leading digit is the group; the rest sorts by name. One-digit parts come before longer
    // ones, as plain text would put 15 before 2: ISO-8859-2 gives 3ISO-8859-2, ISO-8859-15 gives
    // 4ISO-8859-15, and windows-1252 gives 5WINDOWS-1252.
    static const QRegularExpression iso(QStringLiteral("^ISO[- ]8859-([0-9]+).*$"));
    const QString mayusculas = nombre.toUpper();
    const QRegularExpressionMatch parte = iso.match(mayusculas);
    const char* rango = mayusculas.startsWith(QLatin1String("UTF-8"))    ? "1"
                        : mayusculas.startsWith(QLatin1String("UTF-16")) ? "2"
                        : !parte.hasMatch()                              ? "5"
                        : parte.capturedLength(1) == 1                   ? "3"
                                                                         : "4";
    return QLatin1String(rango) + mayusculas;
}

void ZCDlgTestSerialPort::PonCodecs()
{
    // The map sorts by that key. Codecs whose names differ only in case share an entry, and the
    // last one stays.
    QMap<QString, QTextCodec*> codecs;
    for (const int mib : QTextCodec::availableMibs())
        if (QTextCodec* codec = QTextCodec::codecForMib(mib))
            codecs[OrdenDeCodec(QString::fromLatin1(codec->name()))] = codec;
    for (const QTextCodec* codec : qAsConst(codecs))
        m_codecs->addItem(QString::fromLatin1(codec->name()), codec->mibEnum());
    m_codecs->setCurrentIndex(m_codecs->findText(QStringLiteral("System"), Qt::MatchExactly | Qt::MatchCaseSensitive));
}

bool ZCDlgTestSerialPort::Init(const ZCMapObjeto* objeto)
{
    setWindowIcon(GetGestorRecursos()->GetIcono(moDispositivoSerie));
    setWindowTitle(tr("Dispositivo: %1").arg(objeto->GetNombre()));
    m_dispositivo = GetGestorDispositivosSerie()->GetDispositivo(objeto->GetFullID());
    // A missing device and one that does not open end alike: a message, and false so that the
    // caller does not run the dialog.
    if (m_dispositivo && m_dispositivo->open()) {
        m_estado->setText(tr("Puerto abierto: %1").arg(m_dispositivo->getDescripcion()));
        return true;
    }
    GetGestorMensajes()->Send(tr("No se ha podido abrir el dispositivo serie: %1").arg(objeto->GetNombre()),
                              tr("Error"), ZCGestorMensajes::Critico, 0);
    return false;
}

void ZCDlgTestSerialPort::slot_send()
{
    if (!m_dispositivo)
        return;
    // The codec chosen is for answers only; what is sent is UTF-8, after its escape sequences are
    // converted.
    m_dispositivo->sendData(ZCCalculador::ConvierteSecuenciasDeEscape(m_linea->text()).toUtf8());
    m_linea->clear();
    // The dialog may be destroyed during the wait. yo is then null and no member may be touched,
    // so the device is held in a local variable for the call.
    const QPointer<ZCDlgTestSerialPort> yo(this);
    const auto dispositivo = m_dispositivo;
    dispositivo->receiveDataSincrono();
    if (!yo)
        return;
    m_ultimo = dispositivo->m_recibido;
    // A click in the text moves the cursor, so it goes to the end before the answer is added.
    m_recibido->moveCursor(QTextCursor::End);
    m_recibido->insertPlainText(Descodifica());
}

// Shows the last answer alone, in place of all the text so far.
void ZCDlgTestSerialPort::updatetextEditReceive() { m_recibido->setPlainText(Descodifica()); }

QString ZCDlgTestSerialPort::Descodifica() const
{
    const QTextCodec* codec = QTextCodec::codecForMib(m_codecs->currentData().toInt());
    // Without a codec for that number the bytes are read as UTF-8.
    return codec ? codec->toUnicode(m_ultimo) : QString::fromUtf8(m_ultimo);
}

#include "moc_ZCDlgTestSerialPort.cpp"
