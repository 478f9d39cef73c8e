#pragma once

#include <QDialog>
#include <QUrl>

#include <array>

class QCheckBox;
class QComboBox;
class QLineEdit;
class ZCEditBrowserFont;
class ZFilePathEditBrowser;

/// The settings of the browser: home page, folder for downloads, fonts, what pages may do, and cookies.
class ZCWebConfigDlg : public QDialog
{
    Q_OBJECT
public:
    /// `url` is that of the page in sight.
    ZCWebConfigDlg(const QUrl& url, QWidget* parent);

    /// They count at once.
    void accept() override;

protected slots:
    void onSetHomeUrlCurrent();
    void onExceptions();
    void onCookies();

private:
    QWidget* PaginaGeneral();
    QWidget* PaginaApariencia();
    QWidget* PaginaPrivacidad();
    void LoadInfoFromSettings();
    void SaveInfo();

    const QUrl m_url;
    QLineEdit* m_inicio;
    ZFilePathEditBrowser* m_carpeta;
    ZCEditBrowserFont* m_fuenteNormal;
    ZCEditBrowserFont* m_fuenteFija;
    std::array<QCheckBox*, 5> m_atributos{};
    QComboBox* m_aceptar;
    QComboBox* m_guardar;
};
