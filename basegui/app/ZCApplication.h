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

    explicit ZCApplication(const QString& szNombre);
    ~ZCApplication() override;

    QString GetNombre() const { return m_szNombre; }
    virtual QColor GetColorApp(EColorApp eColor) const;

    void LoadSettings();
    void SaveSettings();

    /// False when there is no such style. With `bRecordar` the next start uses it too.
    bool SetCurrentEstilo(const QString& szEstilo, bool bRecordar);
    /// The style that the desktop asked for when the program started.
    bool SetCurrentEstiloSistema(bool bRecordar = false);
    void GetNombreCurrentEstilo(QString& szEstilo) const;
    /// How the menu of styles calls the system's own.
    QString GetTextoEstiloSistema() const;
    bool EsEstiloSistema() const { return m_bEstiloSistema; }

    /// True when the argument begins with the switch; the value then receives the rest, empty but not null when nothing
    /// follows.
    static bool CheckArg(const QString& szSwitch, const QString& szArg, QString& szValor);

signals:
    void estiloChanged();

private:
    bool PonEstilo(const QString& szEstilo);

    QString m_szNombre;
    QString m_szEstiloSistema;
    bool m_bEstiloSistema = true;
    bool m_bRecordarEstilo = false;
};

/// Null when there is none.
ZCApplication* GetApplication();
