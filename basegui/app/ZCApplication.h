#pragma once

#include <QColor>
#include <QObject>

/// What the program knows of itself beside Qt's application object, which must exist first: its colours, its widget
/// style and their settings. One lives at a time; `GetApplication` finds it.
class ZCApplication : public QObject
{
    Q_OBJECT
public:
    enum EColorApp {
        ColorCabecera = 0, ///< ground of header bands
        ColorCabeceraTexto = 1,
        ColorAcento = 2,
        ColorSelector = 3, ///< the list that selects views: ground, text, ground and text of the current entry
        ColorSelectorTexto = 4,
        ColorSelectorActual = 5,
        ColorSelectorActualTexto = 6
    };

    explicit ZCApplication(const QString& nombre);
    ~ZCApplication() override;

    QString GetNombre() const { return m_nombre; }
    virtual QColor GetColorApp(EColorApp color) const;

    void LoadSettings();
    void SaveSettings();

    /// False when there is no such style. With `recordar` the next start uses it too.
    bool SetCurrentEstilo(const QString& estilo, bool recordar);
    /// The style that the desktop asked for when the program started.
    bool SetCurrentEstiloSistema(bool recordar = false);
    void GetNombreCurrentEstilo(QString& estilo) const;
    /// How the menu of styles calls the system's own.
    QString GetTextoEstiloSistema() const;
    bool EsEstiloSistema() const { return m_estiloSistema; }

    /// True when the argument begins with the switch; the value then receives the rest, empty but not null when nothing
    /// follows.
    static bool CheckArg(const QString& opcion, const QString& arg, QString& valor);

    bool eventFilter(QObject*, QEvent*) override;

signals:
    void estiloChanged();

private:
    bool PonEstilo(const QString& estilo);

    QString m_nombre;
    QString m_nombreEstiloSistema;
    bool m_estiloSistema = true;
    bool m_recordarEstilo = false;
};

/// Null when there is none.
ZCApplication* GetApplication();
