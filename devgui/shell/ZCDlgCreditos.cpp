/*
 * Shows a page of credits from the program's resources under the same kind of header as the about
 * box. The constructor only lays out the widgets; exec loads the page each time before it opens
 * the dialog.
 */
#include "devgui/shell/ZCDlgCreditos.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCHeaderBox.h"
#include "core/script/ZSysInfo.h"

#include <QFile>
#include <QPushButton>
#include <QTextBrowser>
#include <QTextCodec>
#include <QVBoxLayout>

ZCDlgCreditos::ZCDlgCreditos(const QString& programa, QWidget* parent) : QDialog(parent), m_texto(new QTextBrowser)
{
    setWindowTitle(tr("Créditos de %1").arg(programa));
    ZSysInfo sistema;
    sistema.InitBasica();
    const QColor color = GetApplication() ? GetApplication()->GetColorApp(ZCApplication::ColorCabecera)
                                          : palette().color(QPalette::Highlight);
    auto* cabecera = new ZCHeaderBox(Qt::white, color, tr("Acerca de Zintra %1").arg(programa), 2.2,
                                     sistema.getZintraVersion(), true, this);
    auto* aceptar = new QPushButton(tr("Aceptar"));
    aceptar->setFixedWidth(int(aceptar->sizeHint().width() * 1.5));
    aceptar->setDefault(true);
    connect(aceptar, &QPushButton::clicked, this, &ZCDlgCreditos::close);

    auto* centro = new QVBoxLayout;
    centro->setContentsMargins(30, 20, 30, 10);
    centro->setSpacing(10);
    centro->addWidget(m_texto);
    centro->addWidget(aceptar);
    auto* todo = new QVBoxLayout(this);
    todo->setContentsMargins(0, 0, 0, 10);
    todo->addWidget(cabecera);
    todo->addLayout(centro);
    // A hint of 300 by 200 gives 500 by 250.
    resize(sizeHint().width() * 5 / 3, sizeHint().height() * 5 / 4);
    // The offset leaves the edge of the parent in view; without a parent the placing is left to
    // Qt.
    if (parent)
        move(parent->pos() + QPoint(20, 20));
}

int ZCDlgCreditos::exec()
{
    QFile pagina(QStringLiteral(":/Resources/creditos.htm"));
    // If the resource cannot be opened, the dialog still appears, with the text as it was.
    if (pagina.open(QIODevice::ReadOnly)) {
        const QByteArray bytes = pagina.readAll();
        // The encoding is taken from what the page declares about itself, so the bytes must be
        // read before they can be decoded.
        m_texto->setHtml(QTextCodec::codecForHtml(bytes)->toUnicode(bytes));
    }
    return QDialog::exec();
}

void ZCDlgCreditos::mousePressEvent(QMouseEvent*) { close(); }

#include "moc_ZCDlgCreditos.cpp"
