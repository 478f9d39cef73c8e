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
// A list of titles at the left that drives a stack of pages at the right. Row and stack index
// agree only because one loop over Paginas() fills both, so nothing may be added to one of them
// alone. All the pages are built in the constructor, not when they are first shown.
class Ventana : public ZCMainWindow
{
public:
    Ventana() : ZCMainWindow(QStringLiteral("widgets"))
    {
        setWindowTitle(tr("Widgets de Zintra"));
        menuBar()->addMenu(createMenuVer());
        auto* centro = new QWidget;
        auto* layout = new QHBoxLayout(centro);
        layout->setContentsMargins(0, 0, 0, 0);
        layout->setSpacing(0);
        layout->addWidget(m_lista = new QListWidget);
        layout->addWidget(m_pila = new QStackedWidget, 1);
        setCentralWidget(centro);

        // The colours come from the application object, which main makes before any window.
        const ZCApplication* aplicacion = GetApplication();
        QPalette paleta = m_lista->palette();
        paleta.setColor(QPalette::Base, aplicacion->GetColorApp(ZCApplication::ColorSelector));
        paleta.setColor(QPalette::Text, aplicacion->GetColorApp(ZCApplication::ColorSelectorTexto));
        paleta.setColor(QPalette::Highlight, aplicacion->GetColorApp(ZCApplication::ColorSelectorActual));
        paleta.setColor(QPalette::HighlightedText, aplicacion->GetColorApp(ZCApplication::ColorSelectorActualTexto));
        m_lista->setPalette(paleta);
        m_lista->setFrameShape(QFrame::NoFrame);
        m_lista->setFixedWidth(fontMetrics().averageCharWidth() * 26);
        for (const Pagina& pagina : Paginas()) {
            auto* nodo = new QListWidgetItem(QString::fromUtf8(pagina.titulo), m_lista);
            // The height follows the font: a line of 20 pixels gives a row of 42.
            nodo->setSizeHint(QSize(0, qRound(fontMetrics().height() * 2.1)));
            auto* area = new QScrollArea;
            area->setFrameShape(QFrame::NoFrame);
            // The page grows with the window, and scroll bars appear only when it needs more room
            // than there is.
            area->setWidgetResizable(true);
            // The area takes ownership of the page, and the stack that of the area, so all of them
            // end with the window.
            area->setWidget(pagina.crea());
            m_pila->addWidget(area);
        }
        connect(m_lista, &QListWidget::currentRowChanged, m_pila, &QStackedWidget::setCurrentIndex);
        // Done once the signal is connected, so that the list marks its first row and the stack is
        // told of it.
        m_lista->setCurrentRow(0);
        resize(1240, 800);
    }

    // Goes through the list, so that the marked row and the visible page change together.
    void Muestra(int cual) { m_lista->setCurrentRow(cual); }

private:
    QListWidget* m_lista;
    QStackedWidget* m_pila;
};

// Returns the exit code of the program: 0 if all the pictures were written, 1 if the folder cannot
// be made or some picture failed.
int HazImagenes(const QString& carpeta)
{
    const QDir dir(carpeta);
    // Makes the folder itself with the parents it lacks, and also succeeds when it is there
    // already.
    if (!dir.mkpath(QStringLiteral("."))) {
        std::fprintf(stderr, "%s cannot be made\n", qPrintable(carpeta));
        return 1;
    }
    Ventana ventana;
    ventana.show();
    bool bien = true;
    for (int i = 0; i < Paginas().size(); ++i) {
        ventana.Muestra(i);
        EsperaReposo();
        // The call stands before the && so that it is made even after a failure. The other way
        // round, one bad picture would skip all that follow.
        bien = GuardaImagen(&ventana, dir, QLatin1String(Paginas().at(i).fichero)) && bien;
    }
    for (const Pagina& pagina : Ventanas()) {
        QWidget* widget = pagina.crea();
        widget->show();
        EsperaReposo();
        bien = GuardaImagen(widget, dir, QLatin1String(pagina.fichero)) && bien;
        // The loop owns each of these widgets, and ends it before the next one is made.
        delete widget;
    }
    return bien ? 0 : 1;
}
} // namespace

int main(int argc, char* argv[])
{
    // This and the two attributes have to come before the QApplication, which reads the settings
    // for high resolutions while it is constructed.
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
    // Declared so that process() accepts the option and the help lists it. Its value is not read
    // in this function.
    const QCommandLineOption escala(QStringLiteral("scale"), QStringLiteral("Resolution of the screen, 2 for double."),
                                    QStringLiteral("factor"));
    const QCommandLineOption oscura(QStringLiteral("dark"), QStringLiteral("Use a dark palette."));
    parser.addOptions({imagenes, escala, oscura});
    // Ends the program by itself after --help or an unknown option.
    parser.process(app);

    ZCApplication zapp(QStringLiteral("widgets"));
    // Style and palette are set before a Ventana exists, because its constructor copies the
    // palette of the list and changes only some colours in it.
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
