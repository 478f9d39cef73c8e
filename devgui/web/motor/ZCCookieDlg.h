#pragma once

#include <QDialog>
#include <QModelIndex>

class QLineEdit;
class QPushButton;
class QSortFilterProxyModel;
class QTableView;
class ZCCookieExceptionsModel;
class ZCCookieModel;
class ZCNetworkCookieJar;

/// The cookies that the browser keeps. What is deleted is gone at once.
class ZCCookieDlg : public QDialog
{
    Q_OBJECT
public:
    ZCCookieDlg(ZCNetworkCookieJar* jar, QWidget* parent);

protected slots:
    void onDelSelect();
    void onDelAll();
    void onSelectChanged(const QModelIndex& indexCur, const QModelIndex& indexPrev);
    void onModelChanged();

private:
    ZCCookieModel* m_modelo;
    QTableView* m_tabla;
    QPushButton* m_borrar;
    QPushButton* m_borrarTodas;
};

/// Sites with a rule of their own. Each change counts at once.
class ZCCookieExceptionsDlg : public QDialog
{
    Q_OBJECT
public:
    ZCCookieExceptionsDlg(ZCNetworkCookieJar* jar, QWidget* parent);

private slots:
    void block();
    void allow();
    void allowForSession();
    void textChanged(const QString& szText);
    void onDelSelect();
    void onDelAll();

private:
    void Anade(int lista);

    ZCCookieExceptionsModel* m_modelo;
    QSortFilterProxyModel* m_filtrado;
    QLineEdit* m_dominio;
    QTableView* m_tabla;
    QPushButton* m_bloquear;
    QPushButton* m_permitirSesion;
    QPushButton* m_permitir;
};
