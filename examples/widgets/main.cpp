// Shows every widget of the base library, alive and in its states. It also writes a picture of each page without a
// display: widgets --pictures DIR [--scale 2] [--dark]

#include "examples/widgets/Imagenes.h"
#include "examples/widgets/Paginas.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QHBoxLayout>
#include <QListWidget>
#include <QMenuBar>
#include <QScrollArea>
#include <QStackedWidget>

#include <cstdio>

namespace {
class Ventana : public ZCMainWindow
{
public:
    Ventana() : ZCMainWindow(QStringLiteral("widgets"))
    {
        setWindowTitle(tr("Widgets de Zintra"));
        menuBar()->addMenu(createMenuVer());
        auto* pCentro = new QWidget;
        auto* pLayout = new QHBoxLayout(pCentro);
        pLayout->setContentsMargins(0, 0, 0, 0);
        pLayout->setSpacing(0);
        pLayout->addWidget(m_pLista = new QListWidget);
        pLayout->addWidget(m_pPila = new QStackedWidget, 1);
        setCentralWidget(pCentro);

        const ZCApplication* pApp = GetApplication();
        QPalette paleta = m_pLista->palette();
        paleta.setColor(QPalette::Base, pApp->GetColorApp(ZCApplication::ColorSelector));
        paleta.setColor(QPalette::Text, pApp->GetColorApp(ZCApplication::ColorSelectorTexto));
        paleta.setColor(QPalette::Highlight, pApp->GetColorApp(ZCApplication::ColorSelectorActual));
        paleta.setColor(QPalette::HighlightedText, pApp->GetColorApp(ZCApplication::ColorSelectorActualTexto));
        m_pLista->setPalette(paleta);
        m_pLista->setFrameShape(QFrame::NoFrame);
        m_pLista->setFixedWidth(fontMetrics().averageCharWidth() * 26);
        for (const Pagina& pagina : Paginas()) {
            auto* pItem = new QListWidgetItem(QString::fromUtf8(pagina.pszTitulo), m_pLista);
            pItem->setSizeHint(QSize(0, qRound(fontMetrics().height() * 2.1)));
            auto* pArea = new QScrollArea;
            pArea->setFrameShape(QFrame::NoFrame);
            pArea->setWidgetResizable(true);
            pArea->setWidget(pagina.pCrea());
            m_pPila->addWidget(pArea);
        }
        connect(m_pLista, &QListWidget::currentRowChanged, m_pPila, &QStackedWidget::setCurrentIndex);
        m_pLista->setCurrentRow(0);
        resize(1240, 800);
    }

    void Muestra(int nPagina) { m_pLista->setCurrentRow(nPagina); }

private:
    QListWidget* m_pLista;
    QStackedWidget* m_pPila;
};

int HazImagenes(const QString& szDir)
{
    const QDir dir(szDir);
    if (!dir.mkpath(QStringLiteral("."))) {
        std::fprintf(stderr, "%s cannot be made\n", qPrintable(szDir));
        return 1;
    }
    Ventana ventana;
    ventana.show();
    bool bBien = true;
    for (int i = 0; i < Paginas().size(); ++i) {
        ventana.Muestra(i);
        EsperaReposo();
        bBien = GuardaImagen(&ventana, dir, QLatin1String(Paginas().at(i).pszFichero)) && bBien;
    }
    for (const Pagina& pagina : Ventanas()) {
        QWidget* pWidget = pagina.pCrea();
        pWidget->show();
        EsperaReposo();
        bBien = GuardaImagen(pWidget, dir, QLatin1String(pagina.pszFichero)) && bBien;
        delete pWidget;
    }
    return bBien ? 0 : 1;
}
} // namespace

int main(int argc, char* argv[])
{
    PreparaPantalla(argc, argv);
    QApplication::setAttribute(Qt::AA_EnableHighDpiScaling);
    QApplication::setAttribute(Qt::AA_UseHighDpiPixmaps);
    QApplication app(argc, argv);
    QApplication::setApplicationName(QStringLiteral("widgets"));
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));

    QCommandLineParser parser;
    parser.setApplicationDescription(QStringLiteral("Shows the base widgets"));
    parser.addHelpOption();
    const QCommandLineOption imagenes(
        QStringLiteral("pictures"), QStringLiteral("Write a picture of each page and end."), QStringLiteral("folder"));
    const QCommandLineOption escala(QStringLiteral("scale"), QStringLiteral("Resolution of the screen, 2 for double."),
                                    QStringLiteral("factor"));
    const QCommandLineOption oscura(QStringLiteral("dark"), QStringLiteral("Use a dark palette."));
    parser.addOptions({imagenes, escala, oscura});
    parser.process(app);

    ZCApplication zapp(QStringLiteral("widgets"));
    if (parser.isSet(oscura)) {
        zapp.SetCurrentEstilo(QStringLiteral("Fusion"), false);
        QApplication::setPalette(PaletaOscura());
    }
    if (parser.isSet(imagenes)) {
        // Without a desktop nobody sets the usual size.
        QFont fuente = QApplication::font();
        fuente.setPointSize(10);
        QApplication::setFont(fuente);
        return HazImagenes(parser.value(imagenes));
    }

    Ventana ventana;
    ventana.show();
    return app.exec();
}
