/*
 * Lets the user pick an instance, on a QML page if one is configured and can be opened, otherwise
 * in a plain list. Whether m_lista is set tells GetInstancia where the choice is: in the list's
 * current row, or in m_elegida, where setInstance has put it. A page that fails after it was
 * opened is replaced by the list, and the instances move over to the new model.
 */
#include "devgui/wizards/instances/ZCInstanciasSelectDlg.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCSettings.h"
#include "basegui/models/ZCTreeView.h"
#include "devgui/shell/PaginaDialogo.h"
#include "devgui/widgets/ZCQuickWidget.h"
#include "devgui/wizards/instances/ZCInstanciaImageProvider.h"
#include "devgui/wizards/instances/ZCInstanciasSelectModelQml.h"

#include <QApplication>
#include <QFile>
#include <QHeaderView>
#include <QPushButton>
#include <QQmlEngine>
#include <QTimer>
#include <QUrl>
#include <QVBoxLayout>

ZCInstanciasSelectDlg::ZCInstanciasSelectDlg(const QString& titulo, QWidget* parent) : ZCDialog(titulo, parent)
{
    const QString pagina = GetPagina();
    if (pagina.isEmpty() || !InitPagina(pagina))
        InitLista();
}

ZCInstanciasSelectDlg::~ZCInstanciasSelectDlg()
{
    delete m_pagina; // while there is still a dialog that it can ask
}

/// Command line, then the files beside the program, then the settings; only for the clients.
QString ZCInstanciasSelectDlg::GetPagina()
{
    // Other programs get an empty string, and with it the list.
    const QString programa = QCoreApplication::applicationName();
    if (programa != QLatin1String("zClient") && programa != QLatin1String("zWebClient"))
        return QString();
    QString pagina;
    // The || serves as an if: the short switch is tried only when the long one did not match.
    for (const QString& argumento : QCoreApplication::arguments())
        ZCApplication::CheckArg(QStringLiteral("/loginQmlInstances="), argumento, pagina) ||
            ZCApplication::CheckArg(QStringLiteral("/lqi="), argumento, pagina);
    const QString carpeta = QCoreApplication::applicationDirPath();
    // The tests are for null and not for empty: an argument that leaves an empty but non-null
    // string skips files and settings, and so leads to the list.
    if (pagina.isNull() && QFile::exists(carpeta + QLatin1String("/Instances.qml")))
        return carpeta + QLatin1String("/Instances.qml");
    if (pagina.isNull() && QFile::exists(carpeta + QLatin1String("/Login.json")))
        return QStringLiteral("qrc:/Resources/LoginQML/Instances.qml");
    return pagina.isNull() ? ZCSettings(QStringLiteral("Login")).value(QStringLiteral("QmlInstances")).toString()
                           : pagina;
}

bool ZCInstanciasSelectDlg::InitPagina(const QString& pagina)
{
    const QUrl url = QUrl::fromUserInput(pagina);
    // fromUserInput makes a file URL of an absolute path, but http of a bare host name, which is
    // refused here like an explicit http address.
    if (!url.isLocalFile() && url.scheme() != QLatin1String("qrc") && url.scheme() != QLatin1String("https"))
        return false;
    m_modelo = new ZCInstanciasSelectModelQml(this);
    m_pagina = AbrePaginaDialogo(this, QStringLiteral("theInstances"), url, [this](ZCQuickWidget* vista) {
        auto* logos = new ZCInstanciaImageProvider; // the engine's
        vista->engine()->addImageProvider(QStringLiteral("instance"), logos);
        // The rows may be others after a reset, so the logos are copied again. With the view as
        // context, the connection ends when the view is deleted, and with it the use of the
        // provider.
        connect(m_modelo, &QAbstractItemModel::modelReset, vista, [this, logos] { logos->CopiaLogos(*m_modelo); });
    });
    if (!m_pagina) {
        // On false the constructor calls InitLista, which sets m_modelo anew.
        delete m_modelo;
        return false;
    }
    // One that comes from afar is there later, or never.
    connect(m_pagina, &QQuickWidget::statusChanged, this, [this](QQuickWidget::Status estado) {
        // Put off until the event loop runs again, because PaginaAListado deletes the view that is
        // emitting this signal.
        if (estado == QQuickWidget::Error)
            QTimer::singleShot(0, this, &ZCInstanciasSelectDlg::PaginaAListado);
        else if (estado == QQuickWidget::Ready)
            m_pagina->setMinimumSize(m_pagina->initialSize());
    });
    AseguraMainLayout()->setContentsMargins(0, 0, 0, 0);
    AseguraMainLayout()->addWidget(m_pagina);
    return true;
}

void ZCInstanciasSelectDlg::InitLista()
{
    m_lista = new ZCTreeView;
    m_lista->setRootIsDecorated(false);
    m_lista->header()->hide();
    m_lista->header()->setStretchLastSection(true);
    QFont fuente = m_lista->font();
    // Half as large again, cut to a whole number: 9 points become 13.
    fuente.setPointSize(int(float(fuente.pointSize()) * 1.5F));
    m_lista->setFont(fuente);
    m_modelo = new ZCInstanciasSelectModel(m_lista);
    m_lista->setModel(m_modelo);
    AseguraMainLayout()->setSpacing(8);
    AseguraMainLayout()->setContentsMargins(8, 8, 8, 8);
    AseguraMainLayout()->addWidget(m_lista);
    AddBotonesAceptarCancelar();
    // Needs the buttons created just above. It runs once now and again after each reset; without
    // rows the index is invalid and the accept button stays disabled.
    const auto eligePrimera = [this] {
        m_lista->setCurrentIndex(m_modelo->index(0, 0));
        m_pBotonAceptar->setEnabled(m_modelo->rowCount() > 0);
    };
    connect(m_modelo, &QAbstractItemModel::modelReset, this, eligePrimera);
    connect(m_lista, &QAbstractItemView::activated, this, &QDialog::accept);
    eligePrimera();
    resize(sizeHint().width() * 4 / 3, sizeHint().height() * 5 / 4);
}

void ZCInstanciasSelectDlg::PaginaAListado()
{
    // InitLista overwrites m_modelo, so the old model is held here until its instances have been
    // passed on. The page that shows it has to go first.
    const ZCInstanciasSelectModel* anterior = m_modelo;
    delete m_pagina;
    m_pagina = nullptr;
    PonBarraTitulo(this, true);
    InitLista();
    m_modelo->SetInstancias(*anterior);
    delete anterior;
}

ZCInstancia* ZCInstanciasSelectDlg::GetInstancia() const
{
    return m_lista ? m_modelo->GetInstancia(m_lista->currentIndex()) : m_elegida;
}

QObject* ZCInstanciasSelectDlg::instancesModel() { return m_modelo; }

void ZCInstanciasSelectDlg::setInstance(int nInstance)
{
    // -1 selects the first row, just as 0 does.
    m_elegida = m_modelo->GetInstancia(m_modelo->index(nInstance == -1 ? 0 : nInstance, 0));
}

void ZCInstanciasSelectDlg::setWindowTitle(QString szTitle)
{
    // The qualified name keeps this method from calling itself.
    QDialog::setWindowTitle(szTitle);
    PonBarraTitulo(this, true);
}

void ZCInstanciasSelectDlg::setWindowIcon(QString szIcon)
{
    // Changes the icon of the whole application, not just that of this dialog.
    QApplication::setWindowIcon(QPixmap(szIcon));
    PonBarraTitulo(this, true);
}

QString ZCInstanciasSelectDlg::applicationDirPath() const { return QCoreApplication::applicationDirPath(); }

#include "moc_ZCInstanciasSelectDlg.cpp"
